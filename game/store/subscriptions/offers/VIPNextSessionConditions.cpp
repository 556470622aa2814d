/*
 * Passes a mark from one run of the game to the next through the subscription save. Initialize
 * first acts on a mark left earlier, then listens for the event that sets a new one.
 */
#include "game/store/subscriptions/offers/VIPNextSessionConditions.h"
#include "engine/data/Registry.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(VIPIAPNextSessionCondition);
REGISTER(VIPButtonOpenNextSessionCondition);

void VIPNextSessionCondition::Initialize() {
    if (CheckCondition()) DoAction();
    Listen();
}

bool VIPNextSessionCondition::CheckCondition() { return !IsVip() && TheStore().subscriptionSave->Get(GetKey(), false); }

void VIPNextSessionCondition::DoAction() {
    // Cleared before the event is raised, so one mark brings one offer, however often it was set.
    TheStore().subscriptionSave->Set(GetKey(), false);
    OnTriggerCondition.Raise();
}

void VIPNextSessionCondition::MarkForNextSession() { TheStore().subscriptionSave->Set(GetKey(), true); }

void VIPIAPNextSessionCondition::Listen() {
    TheStore().purchases->PurchaseComplete.Register(this, [this] { if (!IsVip()) MarkForNextSession(); });
}

void VIPButtonOpenNextSessionCondition::Listen() {
    openSubscriptions->Register(this, [this] { MarkForNextSession(); });
}
