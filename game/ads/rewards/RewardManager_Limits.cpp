// How often videos may be watched: so many in a row, then a pause for all; a rest for each thing; and its own limit a day.
#include "game/ads/rewards/RewardHelper.h"
#include "engine/system/Log.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/ads/AdsBoard.h"
#include "game/core/RunBoard.h"
#include "game/facade/GameBoxHelper.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/save/KV_SaveService.h"
#include "game/ui/toasts/UIWarnings.h"

const RewardConfiguration& RewardManager::Configuration() const {
    bool isPartner = userType->GetValue() == UserType::Partner && partnerAds->GetValue() == "PARTNER";
    return isPartner && configurationPartner ? *configurationPartner : *configurationCommom;
}

// ---- loading and saving

/// Reads RVBudget, which may come from the remote configuration. A text that can't be read changes nothing.
void RewardManager::ReadBudget() {
    std::string text = RVBudget->GetValue();
    int amount = 0;
    float seconds = 0;
    char rest = 0;
    if (std::sscanf(text.c_str(), " %9d , %9f %c", &amount, &seconds, &rest) != 2 || amount < 1 || !(seconds >= 0))
        return Log::Warning("[Rewarded] \"{}\" is no number of videos and of seconds, such as \"5,300\"", text);
    amountRV = amount;
    RVCooldown->SetValue(seconds);
}

/// Seconds until a stored end. A clock that was set back can't make them more than there ever were.
static double SecondsUntil(std::int64_t end, float longest) {
    return std::clamp((DateTime{end} - InternetTimeHelper::TimeNow()).TotalSeconds(), 0.0, double(longest));
}

void RewardManager::LoadLimits() {
    useds = rewardsVideoSave->Get("Useds", useds);
    amountRVCount = rewardsVideoSave->Get("AmountRVCount", 0);
    globalCooldownTimer = float(SecondsUntil(rewardsVideoSave->Get("GlobalCooldownEnd", std::int64_t(0)), RVCooldown->GetValue()));
    if (amountRVCount >= amountRV && globalCooldownTimer <= 0) amountRVCount = 0;
    for (auto& [placement, end] : rewardsVideoSave->Get("IndividualCooldownEnds", individualCooldownEnds).entries)
        if (double seconds = SecondsUntil(end, RVRest->GetValue()); seconds > 0) StartIndividualCooldown(placement, seconds);
}

void RewardManager::Save() {
    std::int64_t end = 0;
    if (globalCooldownTimer > 0) end = (InternetTimeHelper::TimeNow() + TimeSpan::FromSeconds(double(globalCooldownTimer))).ticks;
    rewardsVideoSave->Set("Useds", useds, false);
    rewardsVideoSave->Set("AmountRVCount", amountRVCount, false);
    rewardsVideoSave->Set("GlobalCooldownEnd", end, false);
    rewardsVideoSave->Set("IndividualCooldownEnds", individualCooldownEnds, false);
    KV_SaveService::CheckpointLocal({rewardsVideoSave});
}

// ---- counting a video that was watched

void RewardManager::Count(const std::string& placement, RewardRequest request) {
    if (!timeRequestsRV.contains(placement)) StartIndividualCooldown(placement, double(RVRest->GetValue()));
    if (++amountRVCount >= amountRV) {
        globalCooldownTimer = RVCooldown->GetValue();
        notifyGlobalCooldown = true;
    }
    AddRewardCounter(request);
}

void RewardManager::AddRewardCounter(RewardRequest request) {
    RewardRecharge& record = useds[request];
    if (auto* limit = Configuration().LimitedAmountOfUsesPerDay.Find(request)) record.Use(limit->AmountOfUsesPerDay.GetValue());
}

void RewardManager::StartIndividualCooldown(const std::string& placement, double seconds) {
    individualCooldownEnds[placement] = (InternetTimeHelper::TimeNow() + TimeSpan::FromSeconds(seconds)).ticks;
    timeRequestsRV[placement] = After(this, float(seconds), Clock::Real, [this, placement] {
        individualCooldownEnds.Remove(placement);
        timeRequestsRV.erase(placement);
        OnEndIndividualCooldown.Raise();
    });
}

// ---- the global cooldown

void RewardManager::RefreshGlobalState() {
    if (amountRVCount >= amountRV && globalCooldownTimer <= 0) StopGlobalCooldown();
}

void RewardManager::StopGlobalCooldown() {
    amountRVCount = 0;
    OnStopGlobalCooldown.Raise();
}

bool RewardManager::InGlobalCooldown() {
    auto gate = Instance();
    return gate && gate->globalCooldownTimer > 0;
}

bool RewardManager::InCooldownEffect(RewardRequest request) {
    auto gate = Instance();
    if (!gate) return false;
    gate->RefreshGlobalState();
    return CanUseCoupons() && gate->CanRequestReward(request) && gate->amountRVCount >= gate->amountRV && gate->globalCooldownTimer > 0;
}

void RewardManager::CooldownWarn() {
    auto gate = Instance();
    if (!gate || gate->globalCooldownTimer <= 0) return;
    int seconds = int(std::ceil(gate->globalCooldownTimer));
    UIWarnings::ShowWarn(gate->cooldownWarnText.Get(fmt::format("0{}:{:02}", seconds / 60, seconds % 60)), gate->timeWarnCooldown);
    GameBoxHelper::PlayNoEnoughMoneySFX();
}

// ---- the daily limit of each purpose

/// The limit only counts while it recharges: if a new version allows fewer videos than were watched, nothing else would ever end it.
bool RewardManager::CanRequestReward(RewardRequest request) const {
    const RewardRecharge* record = useds.Find(request);
    const LimitRVsData* limit = Configuration().LimitedAmountOfUsesPerDay.Find(request);
    if (!Configuration().LimitAmountRV || !record || !limit || !limit->LimitedAmountRV) return true;
    return !record->Recharging || record->Useds < limit->AmountOfUsesPerDay.GetValue();
}

int RewardManager::GetMaxRV(RewardRequest request) {
    auto gate = Instance();
    if (!gate || !gate->Configuration().LimitAmountRV) return -1;
    const LimitRVsData* limit = gate->Configuration().LimitedAmountOfUsesPerDay.Find(request);
    return limit && limit->LimitedAmountRV ? limit->AmountOfUsesPerDay.GetValue() : -1;
}

int RewardManager::GetUsedRVs(RewardRequest request) {
    auto gate = Instance();
    return gate ? gate->useds.Get(request).Useds : 0;
}

bool RewardManager::IsRecharging(RewardRequest request) {
    auto gate = Instance();
    return gate && gate->useds.Get(request).Recharging;
}

TimeSpan RewardManager::TimeToRecharge(RewardRequest request) {
    if (!IsRecharging(request)) return {};
    auto gate = Instance();
    return gate->useds.Get(request).GetLeft(gate->Configuration().RechargingTime());
}

void RewardManager::CheckRecharges() {
    int recharged = 0;
    for (auto& [request, record] : useds.entries) recharged += record.CheckRecharged(Configuration().RechargingTime());
    if (!recharged) return;
    Save();
    for (int i = 0; i < recharged; ++i) OnRecharged.Raise();
}

/// New players see neither videos nor interstitials. This ends at the level from which on there are videos.
void RewardManager::OnLevelStart() {
    if (!CanUseCoupons()) return;
    TheAds().interstitialsPaused->SetValue(false);
    TheRun().onLevelStart->Unregister(this, &RewardManager::OnLevelStart);
}
