// Plays sounds at set times, in seconds of the battle since the component was enabled.
#pragma once
#include "engine/object/Component.h"

class GameSpeed;
class KV_SoundSet;

struct TimedSound {
    Ref<KV_SoundSet> soundSet;
    // Compared with the timer for each sound alone, so the list needs no order.
    float time = 0;
    FIELDS(TimedSound, NoBase, soundSet, time)
};

class KV_ScheduledSFX : public Component {
public:
    std::vector<TimedSound> sounds;
    // If false, enabling leaves the timer and the marks as they were, and the schedule runs on
    // from there.
    bool playOnEnable = true;
    Ref<GameSpeed> gameSpeed;

    void StartSchedule(bool resetPlayed);
    // Stops the frames but keeps the timer; whether enabling starts over depends on playOnEnable.
    void StopSchedule() { SetEnabled(false); }
    void ResetAndRestart();

    FIELDS(KV_ScheduledSFX, Component, sounds, playOnEnable, gameSpeed)
    OPERATIONS(KV_ScheduledSFX, StartSchedule, StopSchedule, ResetAndRestart)

protected:
    void OnEnable() override { if (playOnEnable) StartSchedule(true); }
    void OnFrame() override;

private:
    // One mark for each sound, at the same index.
    std::vector<bool> played;
    float timer = 0;
};
