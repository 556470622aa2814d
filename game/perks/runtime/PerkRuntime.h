// Base class of what a perk puts into the battle for a while. It belongs to a template, beside the effects and sounds, and times
// them: it waits for the perk's casting time, strikes, works as long as the perk lasts, and removes the object when the smoke is
// gone. The end of the wave or of the level ends it early. The perk itself ends once none of its runtimes works any more.
//
// All of it follows the battle's speed, with the animations, effects and Walkers below the object. Only the time that it works
// may go by another clock (workClock).
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "engine/time/Schedule.h"
#include "game/audio_fx/sound/KV_PlayingAudio.h"
#include "game/perks/cast/PerkExecutionContext.h"
#include <optional>

class KV_SoundSet;

class PerkRuntime : public Component {
public:
    enum class Place { Impact, Road, AheadOfHero, OnHero };
    Place place = Place::Impact;       // Road: stays in the road's middle before the hero; AheadOfHero: moves with him until it strikes
    float aheadRunning = 6, aheadStanding = 4;  // metres before the hero; AheadOfHero reaches farther, to the nearest enemy
    float delaySeconds = 0;            // before it strikes; the perk's casting time is added, except for Impact
    float workSeconds = -1;            // below 0: as long as the perk lasts
    std::optional<Clock> workClock;    // counts workSeconds, if they don't depend on the battle's speed
    float clearSeconds = 1.5f;         // from its end until the object is removed
    std::optional<Ref<KV_SoundSet>> workSound;  // looped while it works
    CallList<> onStrike, onFinish, onEnd;  // for effects and sounds; onFinish is left out if something ended it early
    Usual<SharedVoidEvent> onEndSlot;  // the end of a wave

    void Setup(const PerkExecutionContext&, Vector3 impact);
    bool IsWorking() const { return phase == Phase::Waiting || phase == Phase::Working; }
    bool IsStruck() const { return phase == Phase::Working; }

    FIELDS(PerkRuntime, Component, place, aheadRunning, aheadStanding, delaySeconds, workSeconds, workClock, clearSeconds,
           workSound, onStrike, onFinish, onEnd, onEndSlot)

protected:
    virtual void OnSetup() {}
    virtual void OnWait(float battleSeconds) { if (place == Place::AheadOfHero) KeepPace(battleSeconds); }
    virtual void OnStrike() {}
    virtual void OnWork(float battleSeconds) { (void)battleSeconds; }
    virtual void OnFinish() {}  // its time is up; OnEnd follows
    virtual void OnEnd() {}     // for whatever reason: undo here what it changed
    virtual void Quieten();     // stops its sound and looping effects at its end
    virtual bool IsCleared(float battleSeconds) { (void)battleSeconds; return true; }  // asked each frame after its end: may the object be removed?
    virtual void OnLevelGone() { Leave(); }
    void Finish();  // ends it as if its time were up
    void End();

    const PerkExecutionContext& Cast() const { return context; }
    float WorkSeconds() const { return workSeconds < 0 ? context.duration : workSeconds; }
    float Progress() const { return std::min(1.f, time / std::max(WorkSeconds(), 0.001f)); }
    float SecondsLeft() const { return WorkSeconds() - time; }
    float SecondsToClear() const { return clearSeconds - time; }  // once it has ended

    void OnFrame() override;
    void OnDisable() override;

private:
    enum class Phase { Idle, Waiting, Working, Over };
    void Enter(Phase to) { phase = to; time = 0; }
    float WorkDelta() const;
    Vector3 FindPlaceAhead() const;
    void KeepPace(float battleSeconds);
    void Strike();
    void EndPerk();
    void Leave();
    void FollowSpeed(float speed);

    PerkExecutionContext context;
    Phase phase = Phase::Idle;
    float time = 0, waitSeconds = 0;  // in this phase
    KV_PlayingAudio working;
};
NAMES(PerkRuntime::Place, Impact, Road, AheadOfHero, OnHero)
