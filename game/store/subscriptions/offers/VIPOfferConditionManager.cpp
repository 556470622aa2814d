/*
 * Starts the conditions and turns their events into a window. The start waits for the first frame,
 * then the first level start, then the purchases. From there, conditions raise OnTriggerCondition
 * by themselves or after the regular check, and LevelBreak decides when OpenOffer runs.
 */
#include "game/store/subscriptions/offers/VIPOfferConditionManager.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/store/StoreBoard.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"
#include "game/store/subscriptions/offers/VIPOpenOfferCondition.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(VIPOfferConditionManager);

void VIPOfferConditionManager::OnFirstFrame() {
    TheStore().subscriptions->Initialize();
    TheRun().onLevelStart->Register(this, &VIPOfferConditionManager::OnLevelStart);
}

void VIPOfferConditionManager::OnLevelStart() {
    // Only the first start of a level matters here.
    TheRun().onLevelStart->Unregister(this, &VIPOfferConditionManager::OnLevelStart);
    if (TheStore().purchases->IsInitialized()) Initialize();
    else TheStore().purchases->OnInitialize.Register(this, &VIPOfferConditionManager::Initialize);
}

void VIPOfferConditionManager::Initialize() {
    TheStore().purchases->OnInitialize.Unregister(this, &VIPOfferConditionManager::Initialize);
    // Runs once at most, since a second pass would register each condition twice.
    if (initialized || TheStore().subscriptions->IsVip()) return;
    for (auto& condition : activeConditions) {
        // Registered before Initialize, because a condition may offer from within it and the event
        // would be missed.
        condition->OnTriggerCondition.Register(this, &VIPOfferConditionManager::OnTriggerCondition);
        condition->Initialize();
    }
    initialized = true;
}

/// Triggers at most one condition at a time.
void VIPOfferConditionManager::OnFrame() {
    if (!initialized || !contCooldown.IsDue()) return;
    // The search stops at the first match, so the order of activeConditions is their priority.
    auto due = std::ranges::find_if(activeConditions, [](auto& condition) { return condition->checkUpdate && condition->CheckCondition(); });
    if (due != activeConditions.end()) (*due)->DoAction();
}

void VIPOfferConditionManager::CheckCondition(const Ref<VIPOpenOfferCondition>& condition) {
    if (condition && condition->CheckCondition()) condition->DoAction();
}

void VIPOfferConditionManager::OnTriggerCondition() { LevelBreak::Ask(Occasion::Offer, Moment::Break, {this, &VIPOfferConditionManager::OpenOffer}); }

/// The player may have subscribed while the offer waited for its turn.
void VIPOfferConditionManager::OpenOffer() { if (!TheStore().subscriptions->IsVip()) uIVipOffer->Open(); }
