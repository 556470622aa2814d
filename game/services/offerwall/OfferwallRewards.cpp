#include "game/services/offerwall/OfferwallRewards.h"
#include "engine/object/SceneObject.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/offers/Offerwall.h"
#include "engine/system/Log.h"
#include "engine/ui/Label.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveService.h"
#include "game/services/ServicesBoard.h"
#include "game/services/offerwall/KV_OW_InstanceManager.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(OfferwallRewardReport);
REGISTER(OW_Action);
REGISTER(OW_Action_BalanceChanged);
REGISTER(KV_Action_OW_ShowReward);
REGISTER(KV_Action_OW_Reward);
REGISTER(KV_OW_RewardUserHandler);
REGISTER(KV_OWEngaged);

static constexpr auto pendingIngotsKey = "KEY_OWRewardIngots", pendingRevenueKey = "kv_ow_rewardValue", latestReportKey = "OW_latestReport",
                      engagedKey = "OW_engaged";
static constexpr int dropsToSee = 30;

// ---- reports of the offerwall

/// An infinite sum counts as none: no wallet takes it, and so it would stay pending for ever.
double OfferwallRewardReport::GetPendingIngots() {
    double ingots = Preferences::Hidden().GetDouble(pendingIngotsKey);
    return std::isfinite(ingots) ? ingots : 0;
}

void OfferwallRewardReport::OnCreate() { TheServices().offersRevenue->SetValue(Preferences::Hidden().GetDouble(pendingRevenueKey)); }

/// False for a report that was counted already: both walls report each earning, and a wall repeats it after a kill or a failed save.
static bool IsNew(const OfferwallReport& report) {
    if (std::exchange(Statics<KV_OW_InstanceManager>().lastTotalRevenue_Registered, report.revenue) == report.revenue) return false;
    return report.number == 0 || Preferences::Hidden().GetLong(latestReportKey) != report.number;
}

void OfferwallRewardReport::BalanceChanged(const OfferwallReport& report) {
    if (IsNew(report)) {
        Preferences::Hidden().SetLong(latestReportKey, report.number);
        SetValue(report);
    }
    KV_SaveService::CheckpointLocal();  // the wall forgets the report after this call, unless progress isn't kept
}

/// Of several reports before a claim, only the first one's revenue counts, but all ingots do.
void OfferwallRewardReport::SetValue(const OfferwallReport& report) {
    double pending = Preferences::Hidden().GetDouble(pendingRevenueKey);
    if (pending <= 0) Preferences::Hidden().SetDouble(pendingRevenueKey, pending += report.revenue);
    TheServices().offersRevenue->SetValue(pending);
    offersBalanceChanged->Raise(report.ingots);
    Log::Info("KV_OW: RECIVED RW: TO USER = {}, TO KESTROV = {}", report.ingots, pending);
}

void OW_Action_BalanceChanged::Do(double ingots) {
    Preferences::Hidden().SetDouble(pendingIngotsKey, OfferwallRewardReport::GetPendingIngots() + ingots);
    TheServices().offersHavePaid->Raise();
}

// ---- showing pending ingots

void KV_Action_OW_ShowReward::Do() {
    auto ingots = Saturate<std::int64_t>(OfferwallRewardReport::GetPendingIngots());
    if (ingots > 0) TheServices().showOffersReward->Raise(std::to_string(ingots));
}

void KV_OW_RewardUserHandler::OnFirstFrame() {
    TheServices().offersHavePaid->Register(this, &KV_OW_RewardUserHandler::RewardUser);
    TheServices().showOffersReward->Register(this, &KV_OW_RewardUserHandler::ShowRewardPopup);
    offersClaimed->Register(this, &KV_OW_RewardUserHandler::ClaimReward);
    CanvasOWReward->OnCloseEvent.Register(this, &KV_OW_RewardUserHandler::ClaimReward);
    RewardUser();  // ingots that an earlier run has left pending
}

void KV_OW_RewardUserHandler::RewardUser() {
    if (OfferwallRewardReport::GetPendingIngots() < 1) return;
    LevelBreak::Ask(Occasion::Gift, Moment::Break, {this, &KV_OW_RewardUserHandler::OfferReward});
}
void KV_OW_RewardUserHandler::OfferReward() {
    if (DoAllHold(conditions)) OW_showRewardPopup->Do();
}

void KV_OW_RewardUserHandler::ShowRewardPopup(const std::string& ingots) {
    if (!DoAllHold(conditions_showRewardPopup)) return;
    textEarnedIngots->SetText(ingots);
    CanvasOWReward->Open();
}

// ---- claiming them

void KV_OW_RewardUserHandler::ClaimReward() {
    if (DoAllHold(conditions_claim)) OW_rv->Do();
}

void KV_Action_OW_Reward::Do() {
    if (Reward()) TheServices().offersRevenueReceived->Raise();
}

/// Moves the pending ingots into the wallet. Both changes are saved at once, before anything is shown.
bool KV_Action_OW_Reward::Reward() {
    double ingots = OfferwallRewardReport::GetPendingIngots();
    auto wallet = GameBoxHelper::GetCurrency(Currency::Ingot);
    if (ingots <= 0 || !wallet) return false;
    Preferences::Hidden().SetDouble(pendingIngotsKey, 0);
    wallet->Earn(double(float(ingots)));
    KV_SaveService::CheckpointLocal();
    TheServices().offersEngaged->SetValue(true);
    TheServices().offersIngotsPaid->Raise(Saturate<int>(ingots));
    GameBoxHelper::SendInfoEarn(Currency::Ingot, ingots, "offer_wall_reward", "", "reward");
    if (auto button = TheServices().offersClaimButton->GetValue()) wallet->EarnInDrops(0, dropsToSee, button->GetPosition());
    return true;
}

void KV_OWEngaged::OnCreate() {
    TheServices().offersEngaged->SetValue(Preferences::Hidden().GetBool(engagedKey));
    TheServices().offersEngaged->onChange.Register(this, &KV_OWEngaged::OnEngaged);
}
void KV_OWEngaged::OnEngaged(bool isEngaged) {
    if (isEngaged) Preferences::Hidden().SetBool(engagedKey, true);
}
