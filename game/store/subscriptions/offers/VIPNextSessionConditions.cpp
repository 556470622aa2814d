#include "game/store/subscriptions/offers/VIPNextSessionConditions.h"
#include "engine/data/Registry.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(VIPIAPNextSessionCondition);
REGISTER(VIPButtonOpenNextSessionCondition);

void VIPNextSessionCondition::Initialize() {
    if (CheckCondition()) DoAction();
    Listen();
}

bool VIPNextSessionCondition::CheckCondition() { return !IsVip() && save->Get(GetKey(), false); }

void VIPNextSessionCondition::DoAction() {
    save->Set(GetKey(), false);
    OnTriggerCondition.Raise();
}

void VIPNextSessionCondition::MarkForNextSession() {
    if (!IsVip()) save->Set(GetKey(), true);
}

void VIPIAPNextSessionCondition::Listen() {
    iAPManager->PurchaseComplete.Register(this, [this] { MarkForNextSession(); });
}

void VIPButtonOpenNextSessionCondition::Listen() {
    onOpenVIP->Register(this, [this] { MarkForNextSession(); });
}
