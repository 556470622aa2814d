// Effects that run on real time, because the game's own time stands still in a pause.
#pragma once
#include "engine/object/Component.h"

/// Clears a trail regularly during a pause: a trail ages by the game's time, so that it would otherwise only grow.
class TrailRendererUnscaledTime : public Component {
public:
    FIELDS(TrailRendererUnscaledTime, Component)

protected:
    void OnFrame() override;

private:
    float seconds = 0;
};

/// Passes the real time to a figure's material, if that has a value "_UnscaledTime".
class UnscaledTimeWrapper : public Component {
public:
    FIELDS(UnscaledTimeWrapper, Component)

protected:
    void OnFrame() override;
};
