// Shows the frame rate.
#pragma once
#include "engine/object/Component.h"

class Label;

class KV_FPSCounter : public Component {
public:
    Ref<Label> fpsText;
    float refreshTime = 0.1f;
    int bufferLength = 10;  // frames over which the rate is averaged

    FIELDS(KV_FPSCounter, Component, fpsText, refreshTime, bufferLength)

protected:
    void OnFirstFrame() override { buffer.assign(std::size_t(std::max(bufferLength, 1)), 0.f); }
    void OnFrame() override;

private:
    float sinceShown = 0;
    std::vector<float> buffer;
    std::size_t next = 0;
};
