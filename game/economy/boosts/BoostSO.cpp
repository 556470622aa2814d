#include "engine/data/Rising.h"
#include "game/economy/boosts/BoostSO.h"
#include "engine/time/Time.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(BoostSO);

void BoostSO::FindMistakes(Mistakes& mistakes) const {
    if (Values.size() != UsesToUpgrade.size() + 1) mistakes.Add("Values", "must be one longer than \"UsesToUpgrade\": the first level needs no uses");
    ExpectRising(mistakes, "UsesToUpgrade", UsesToUpgrade);
    bool savesFromAll = Type == BoostType::DamageReduction && std::ranges::any_of(Values, [](float percent) { return percent >= 100; });
    if (savesFromAll) mistakes.Add("Values", "from 100 percent on nobody is hurt");
}

std::string BoostSO::GetAbout() const {
    return fmt::format("{} · {}", Description.Get(CurrentValue()), GameBoxHelper::SimpleTimeText(TimeSpan::FromSeconds(Duration.GetValue())));
}

bool BoostSO::CanStart() const {
    return !active && !Locked() && CouponOrVideo{.request = Request, .freeWith = VIPRewardType::FreeBoosts}.CanTake();
}

void BoostSO::Load() {
    loaded = true;
    Save saved = BoostSave ? BoostSave->Get<Save>(EnumName(Type)) : Save{};
    level = std::max(1, saved.Level);
    progress = saved.Progress;
    active = saved.Active;
    boostTimeUsing = active ? saved.BoostTimeUsing : 0;
    duration = std::clamp(saved.Duration, 0, Duration.GetValue());
    if (active) OnStart.Raise(this);
    OnLoad.Raise(this);
}

void BoostSO::SaveBoost() const {
    if (BoostSave && loaded) BoostSave->Set(EnumName(Type), Save{active, duration, boostTimeUsing, level, progress});
}

void BoostSO::CountUse() {
    if (MaxLevel() || ++progress < UsesNextLevel()) return;
    ++level;
    progress = 0;
    OnLevelUp.Raise(this);
}

void BoostSO::StartBoost(int seconds) {
    if (!loaded) Load();
    active = true;
    boostTimeUsing = 0;
    ++starts;
    duration = std::clamp(seconds, 0, Duration.GetValue());
    if (SFX_OnActive) KV_AudioHelper::Play(SFX_OnActive);
    CountUse();
    SaveBoost();
    OnStart.Raise(this);
}

void BoostSO::StopBoost() {
    active = false;
    boostTimeUsing = 0;
    SaveBoost();
    OnCompleted.Raise(this);
}

void BoostSO::UpdateBoost() {
    if (!active) return;
    int before = int(boostTimeUsing);
    boostTimeUsing += Time::UnscaledDelta();
    if (boostTimeUsing > float(duration)) StopBoost();
    else if (int(boostTimeUsing) != before) SaveBoost();  // once a second, so that a kill loses a second of it at most
}
