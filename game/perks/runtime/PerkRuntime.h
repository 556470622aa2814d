// What a perk leaves in the battle for a while. It stands on a template, beside what is seen and heard of it, and keeps its time:
// it waits for the perk's casting time, strikes, works as long as the perk lasts, and is cleared away when the smoke is gone.
// The end of the wave or of the level ends it early. A perk is over as soon as nothing of it works any more.
//
// All of it goes by the battle's speed: animations, effects and whoever walks below the object, too. Only how long it works may go by
// another clock.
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
    Place place = Place::Impact;       // on the road's middle before the hero it stays; ahead of him it keeps pace until it strikes
    float aheadRunning = 6, aheadStanding = 4;  // metres; ahead of him farther, if the first enemy is
    float delaySeconds = 0;            // added to the perk's casting time, which whatever was thrown has behind it
    float workSeconds = -1;            // as long as the perk lasts
    std::optional<Clock> workClock;    // for what lasts as long at any speed of the battle
    float clearSeconds = 1.5f;         // from its end until it is gone
    std::optional<Ref<KV_SoundSet>> workSound;  // a loop
    CallList<> onStrike, onFinish, onEnd;  // what is seen and heard then; onFinish only if nothing ended it early
    Usual<SharedVoidEvent> onEndSlot;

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
    virtual void OnFinish() {}  // its time is up
    virtual void OnEnd() {}     // whatever ended it: what it changed, it gives back here
    virtual void Quieten();     // what it sounds and smokes like, when it is over
    virtual bool IsCleared(float battleSeconds) { (void)battleSeconds; return true; }  // each frame after its end: may it go?
    virtual void OnLevelGone() { Leave(); }
    void Finish();  // as if its time were up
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
