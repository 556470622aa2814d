#include "game/economy/boosts/Speed2XBoost.h"
#include "engine/data/Registry.h"
#include "engine/shared/Hear.h"
#include "engine/time/Time.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/core/numbers/Count.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/level/BattleBoard.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/VIPReward.h"

REGISTER(Speed2XIAP);
REGISTER(Speed2XBoost);

static constexpr const char* saveKey = "Speed2XBoost";

void Speed2XIAP::ReceiveItem() { Speed2XBoost->OnPurchaseIAP(this); }

/// A subscription with free speed makes all but the everlasting boost useless.
bool Speed2XIAP::IsOfUse() const {
    bool passes = DurationType != Duration::Everlasting;
    return !Speed2XBoost->Everlasting() && !(passes && IsVipRewardActive(VIPRewardType::FreeSpeed));
}

static double HoursOf(Speed2XIAP::Duration duration) {
    switch (duration) {
        case Speed2XIAP::Duration::Day: return 24;
        case Speed2XIAP::Duration::Week: return 7 * 24;
        case Speed2XIAP::Duration::Month: return 28 * 24;
        case Speed2XIAP::Duration::Everlasting: return 0;
    }
    return 0;
}

void Speed2XBoost::OnEnable() {
    run = {};
    starts = 0;
    loaded = needUnpaused = false;
    Hear(TheBattle().alliesSection->onChange, true, this, &Speed2XBoost::OnEnterExitAlliesSection);
}

void Speed2XBoost::Load() {
    loaded = true;
    Save saved = BoostSave ? BoostSave->Get<Save>(saveKey) : Save{};
    run = saved.Active ? saved : Save{};
    if (run.Active) {
        KV_AudioHelper::Play(SFX_OnActive);
        OnStart.Raise(this);
    }
    OnLoad.Raise(this);
}

void Speed2XBoost::SaveBoost() const {
    if (BoostSave && loaded) BoostSave->Set(saveKey, run);
}

// ---- the time left

double Speed2XBoost::BoughtHours() const { return run.HoursStorage + run.DurationAmount * HoursOf(run.DurationIAP); }
DateTime Speed2XBoost::EndIAPDate() const {
    return (run.Waits ? InternetTimeHelper::TimeNow() : TimeHelper::GetTimeFromString(run.StartIAPDate)) + TimeSpan::FromHours(BoughtHours());
}
bool Speed2XBoost::IsBoughtOver() const { return InternetTimeHelper::TimeNow() >= EndIAPDate() && !InternetTimeHelper::IsDoubtful(); }
bool Speed2XBoost::Available() const { return TheRun().Level() >= MinLevelToShow.GetValue(); }

double Speed2XBoost::TimeRemaining() const {
    if (!run.Active || Everlasting()) return 0;
    double seconds = run.IAP ? (EndIAPDate() - InternetTimeHelper::TimeNow()).TotalSeconds() : double(run.Duration) - double(run.TimeUsing);
    return std::max(0.0, seconds);
}

float Speed2XBoost::Progress() const {
    double whole = run.IAP ? BoughtHours() * 3600 : double(run.Duration);
    return run.Active && !Everlasting() && whole > 0 ? float(std::clamp(1 - TimeRemaining() / whole, 0.0, 1.0)) : 0;
}

// ---- the run

/// Drops a bought run that has ended since the last UpdateBoost(), so that what is bought or watched now counts from now on, and
/// not from the start of that run.
void Speed2XBoost::ForgetIfOver() {
    if (!loaded) Load();
    if (run.IAP && !Everlasting() && IsBoughtOver()) run = {};
}

void Speed2XBoost::StartBoost(int seconds) {
    ForgetIfOver();
    ++starts;
    if (run.Active) {
        if (run.IAP) run.HoursStorage += double(float(seconds) / 3600);
        else run.Duration = Count(run.Duration) + seconds;
        SaveBoost();
        UnpauseBoost();
    } else {
        run.Active = true;
        run.Paused = false;
        run.TimeUsing = 0;
        run.Duration = std::max(0, seconds);
        SaveBoost();
        KV_AudioHelper::Play(SFX_OnActive);
        OnStart.Raise(this);
    }
    if (TheBattle().alliesSection->GetValue()) OnEnterExitAlliesSection(true);  // its video ended after the section had opened
}

void Speed2XBoost::OnPurchaseIAP(const Ref<Speed2XIAP>& item) {
    ForgetIfOver();
    bool isNew = !run.Active;
    if (!Everlasting()) {  // an everlasting boost can't be extended
        if (run.IAP) run.HoursStorage = BoughtHours();
        else run.HoursStorage = TimeRemaining() / 3600;
        if (!run.IAP) run.StartIAPDate = InternetTimeHelper::TimeNowString();
        run.IAP = true;
        run.DurationIAP = item->DurationType;
        run.DurationAmount = item->DurationAmount;
    }
    if (isNew) {
        StartBoost();
    } else {
        SaveBoost();
        UnpauseBoost();
    }
    OnPurchasedIAP.Raise(this, item);
}

void Speed2XBoost::StopBoost() {
    run = {};
    SaveBoost();
    OnCompleted.Raise(this);
    KV_AudioHelper::Play(SFX_OnDeActivated);
}

/// Stops the clock of bought time while a subscription makes the battle as fast for free, and restarts it afterwards.
void Speed2XBoost::WaitForSubscription() {
    bool waits = IsVipRewardActive(VIPRewardType::FreeSpeed);
    if (waits == run.Waits || InternetTimeHelper::IsDoubtful()) return;
    run.HoursStorage = TimeRemaining() / 3600;
    run.DurationAmount = 0;
    run.StartIAPDate = InternetTimeHelper::TimeNowString();
    run.Waits = waits;
    SaveBoost();
}

/// Bought days pass even while the boost is paused; the minutes of a rewarded run don't.
void Speed2XBoost::UpdateBoost() {
    if (!run.Active || Everlasting()) return;
    if (run.IAP) {
        WaitForSubscription();
        if (IsBoughtOver()) StopBoost();
        return;
    }
    if (run.Paused || IsVipRewardActive(VIPRewardType::FreeSpeed)) return;
    int before = int(run.TimeUsing);
    run.TimeUsing += Time::UnscaledDelta();
    if (run.TimeUsing > float(run.Duration)) StopBoost();
    else if (int(run.TimeUsing) != before) SaveBoost();  // once a second, so that a kill loses a second of it at most
}

void Speed2XBoost::SetPaused(bool to) {
    if (!run.Active || run.Paused == to) return;
    run.Paused = to;
    SaveBoost();
    KV_AudioHelper::Play(to ? SFX_OnDeActivated : SFX_OnActive);
    OnChangePause.Raise(this);
}

void Speed2XBoost::OnEnterExitAlliesSection(bool isInside) {
    if (isInside && BoostOn()) {
        PauseBoost();
        needUnpaused = true;
    } else if (!isInside && std::exchange(needUnpaused, false)) {
        UnpauseBoost();
    }
}
