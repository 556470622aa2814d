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

// ---- reported

/// No wallet takes an endless sum, and he would be offered it for ever.
double OfferwallRewardReport::GetPendingIngots() {
    double ingots = Preferences::Hidden().GetDouble(pendingIngotsKey);
    return std::isfinite(ingots) ? ingots : 0;
}

void OfferwallRewardReport::OnCreate() { KV_OW_revenue->SetValue(Preferences::Hidden().GetDouble(pendingRevenueKey)); }

/// Both walls tell the same one, and a wall tells it again after a kill, or when the disk has refused it.
static bool IsNew(const OfferwallReport& report) {
    if (std::exchange(Statics<KV_OW_InstanceManager>().lastTotalRevenue_Registered, report.revenue) == report.revenue) return false;
    return report.number == 0 || Preferences::Hidden().GetLong(latestReportKey) != report.number;
}

void OfferwallRewardReport::BalanceChanged(const OfferwallReport& report) {
    if (IsNew(report)) {
        Preferences::Hidden().SetLong(latestReportKey, report.number);
        SetValue(report);
    }
    KV_SaveService::CheckpointLocal();  // the wall forgets it now
}

void OfferwallRewardReport::SetValue(const OfferwallReport& report) {
    double pending = Preferences::Hidden().GetDouble(pendingRevenueKey);
    if (pending <= 0) Preferences::Hidden().SetDouble(pendingRevenueKey, pending += report.revenue);
    KV_OW_revenue->SetValue(pending);
    KV_BalanceChanged->Raise(report.ingots);
    Log::Info("KV_OW: RECIVED RW: TO USER = {}, TO KESTROV = {}", report.ingots, pending);
}

void OW_Action_BalanceChanged::Do(double ingots) {
    Preferences::Hidden().SetDouble(pendingIngotsKey, OfferwallRewardReport::GetPendingIngots() + ingots);
    KV_OW_RewardIfAvailable->Raise();
}

// ---- shown

void KV_Action_OW_ShowReward::Do() {
    if (auto ingots = Saturate<std::int64_t>(OfferwallRewardReport::GetPendingIngots()); ingots > 0) KV_OW_ShowPopup->Raise(std::to_string(ingots));
}

void KV_OW_RewardUserHandler::OnFirstFrame() {
    KV_OW_RewardIfAvailable->Register(this, &KV_OW_RewardUserHandler::RewardUser);
    KV_OW_ShowRewardPopup->Register(this, &KV_OW_RewardUserHandler::ShowRewardPopup);
    KV_OW_Claimed->Register(this, &KV_OW_RewardUserHandler::ClaimReward);
    CanvasOWReward->OnCloseEvent.Register(this, &KV_OW_RewardUserHandler::ClaimReward);
    RewardUser();  // what an earlier run has left
}

void KV_OW_RewardUserHandler::RewardUser() {
    if (OfferwallRewardReport::GetPendingIngots() < 1) return;
    LevelBreak::Ask({this, &KV_OW_RewardUserHandler::OfferReward});
}
void KV_OW_RewardUserHandler::OfferReward() {
    if (DoAllHold(conditions)) OW_showRewardPopup->Do();
}

void KV_OW_RewardUserHandler::ShowRewardPopup(const std::string& ingots) {
    if (!DoAllHold(conditions_showRewardPopup)) return;
    textEarnedIngots->SetText(ingots);
    CanvasOWReward->Open();
}

// ---- claimed

void KV_OW_RewardUserHandler::ClaimReward() {
    if (DoAllHold(conditions_claim)) OW_rv->Do();
}

void KV_Action_OW_Reward::Do() {
    if (Reward()) KV_OW_RevenueRecived->Raise();
}

/// In the wallet and no longer pending: one commit, before anything is shown of it.
bool KV_Action_OW_Reward::Reward() {
    double ingots = OfferwallRewardReport::GetPendingIngots();
    auto wallet = GameBoxHelper::GetCurrency(Currency::Ingot);
    if (ingots <= 0 || !wallet) return false;
    Preferences::Hidden().SetDouble(pendingIngotsKey, 0);
    wallet->Earn(double(float(ingots)));
    KV_SaveService::CheckpointLocal();
    KV_OW_engaged->SetValue(true);
    OW_Analytics_Payout_Ingots->Raise(Saturate<int>(ingots));
    GameBoxHelper::SendInfoEarn(Currency::Ingot, ingots, "offer_wall_reward", "", "reward");
    if (auto button = claimButton->GetValue()) wallet->EarnInDrops(0, dropsToSee, button->GetPosition());
    return true;
}

void KV_OWEngaged::OnCreate() {
    KV_OW_Engaged->SetValue(Preferences::Hidden().GetBool(engagedKey));
    KV_OW_Engaged->onChange.Register(this, &KV_OWEngaged::OnEngaged);
}
void KV_OWEngaged::OnEngaged(bool isEngaged) {
    if (isEngaged) Preferences::Hidden().SetBool(engagedKey, true);
}
