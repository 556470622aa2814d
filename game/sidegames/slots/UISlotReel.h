// One reel of the slot machine: pictures run downwards until Stop() chooses the one that stays in the middle.
#pragma once
#include "engine/object/Component.h"
#include "game/audio_fx/sound/KV_PlayingAudio.h"

class Element;
class KV_SoundSet;
class Picture;

class UISlotReel : public Component {
public:
    Needed<Element> strip;
    std::vector<Needed<Picture>> symbols;  // from the top down; the middle one is the result
    float height = 240, speed = 3000;      // units, units a second
    Ref<KV_SoundSet> SFX_ReelSpin, SFX_ReelStopping;

    void Fill(std::vector<std::string> icons);  // shows random ones, at rest; without icons the reel is hidden
    void Spin();
    void Stop(const std::string& icon);  // when this picture reaches the middle
    bool IsSpinning() const { return isSpinning; }
    FIELDS(UISlotReel, Component, strip, symbols, height, speed, SFX_ReelSpin, SFX_ReelStopping)

protected:
    void OnFrame() override;
    void OnDisable() override { Halt(); }

private:
    void Halt();
    void Advance();
    void Show(const std::string& above);

    std::vector<std::string> icons, shown;
    std::string wanted;
    float offset = 0;
    bool isSpinning = false;
    KV_PlayingAudio running;
};
