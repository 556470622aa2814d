#include "game/sidegames/train/TD_TrainDetourConfiguration.h"
#include "engine/data/Registry.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/ads/types.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/time/Period.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/economy/rewards/Worth.h"
#include "game/facade/GameBoxHelper.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(TD_TrainDetourConfiguration);

static constexpr const char* boardingKey = "Boarding";  // set from when a play is used until its run begins
static constexpr double mostDrops = 20;

void TD_TrainDetourConfiguration::OnDisable() {
    for (auto* event : {&OnAccess, &OnZombieDie, &OnBeatHighScore}) event->Reset();
    initialized = false;
}

// ---- plays

/// The key is named after the wheel, as saves have it since the first version.
Period TD_TrainDetourConfiguration::GetDay() const { return {*save, "StartWheelOfFortune", Day::Shared}; }

void TD_TrainDetourConfiguration::UpdateCheck() {
    if (!initialized && opens.IsOpen()) Initialize();
    if (initialized && GetDay().IsOver()) NewDay();
}

void TD_TrainDetourConfiguration::Initialize() {
    initialized = true;
    freeAccessesUsed = save->Get("FreeAccessesUsed", 0);
    extraAccessesUsed = save->Get("ExtraAccessesUsed", 0);
    currentPoints = save->Get("OwedPoints", 0);
    double owed = GetTotalRewardAmount();
    if (owed > 0) UIPopupReward::ShowInBreak("×" + KV_KiloFormat::FormatNumberNoCase(owed), "Material", "train.Title"_text);
    CollectReward({});
    if (GetDay().IsOver()) NewDay();  // first, since it would overwrite the play that the next line gives back
    if (save->Get(boardingKey, false)) GiveBackAccess();     // the game ended before the ride began
    KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) { mark("Main/Train", IsFreeAccess()); });
}

void TD_TrainDetourConfiguration::NewDay() {
    GetDay().Begin();
    freeAccessesUsed = extraAccessesUsed = 0;
    Save();
}

void TD_TrainDetourConfiguration::Save() const {
    save->Set("FreeAccessesUsed", freeAccessesUsed, false);
    save->Set("ExtraAccessesUsed", extraAccessesUsed);
}

TimeSpan TD_TrainDetourConfiguration::LeftTimeCooldown() const {
    return std::max(TimeSpan{}, GetDay().GetLeft());
}

void TD_TrainDetourConfiguration::Access() {
    if (IsFreeAccess()) {
        ++freeAccessesUsed;
        return Begin();
    }
    if (extraAccessesUsed >= extraAccesses) return;
    CouponOrVideo{.request = RewardRequest::ExtraAccessesTrainDetour, .takesCoupons = false}.Take([this] { UseExtraAccesses(); });
}

void TD_TrainDetourConfiguration::UseExtraAccesses() {
    ++extraAccessesUsed;
    Begin();
}

/// Gives back a free play, even for one that cost a video: the player shouldn't have to watch a second one for the same ride.
void TD_TrainDetourConfiguration::GiveBackAccess() {
    --freeAccessesUsed;
    save->Set(boardingKey, false, false);
    Save();
}

void TD_TrainDetourConfiguration::Begin() {
    save->Set(boardingKey, true, false);
    Save();
    OnAccess.Raise();
}

// ---- the run

void TD_TrainDetourConfiguration::ResetPoints() {
    save->Set(boardingKey, false);
    CollectReward({});
    kills = 0;
    beatHighestScore = false;
}

int TD_TrainDetourConfiguration::HighScore() const { return save->Get("HighScore", 0); }

void TD_TrainDetourConfiguration::OnKillZombie() {
    ++kills;
    currentPoints += pointsPerZombieKilled;
    int before = HighScore();
    bool isRecord = before < currentPoints, isFirst = isRecord && !std::exchange(beatHighestScore, beatHighestScore || isRecord);
    if (isRecord) save->Set("HighScore", currentPoints, false);
    save->Set("OwedPoints", currentPoints);
    if (isFirst && before > 0) KV_AudioHelper::Play(SFX_Highscore);
    if (isFirst) OnBeatHighScore.Raise();
    OnZombieDie.Raise();
}

double TD_TrainDetourConfiguration::GetTotalRewardAmount() const {
    int rank = std::clamp(perks->Rank(), 1, int(materialsAwardedPerKill.size()));
    return double(currentPoints) * Worth::Today(Currency::Material, materialsAwardedPerKill[rank - 1]);
}

void TD_TrainDetourConfiguration::CollectReward(Vector3 position) {
    double amount = GetTotalRewardAmount();
    if (currentPoints == 0) return;
    currentPoints = 0;
    save->Set("OwedPoints", 0);
    auto wallet = GameBoxHelper::GetCurrency(Currency::Material);
    if (position == Vector3{}) wallet->Earn(amount);
    else wallet->EarnInDrops(amount, int(std::min(amount, mostDrops)), position);
    GameBoxHelper::SendInfoEarn(Currency::Material, amount, "popup_end_train_detour", "", "reward");
}
