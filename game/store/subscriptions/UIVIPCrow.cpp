#include "game/store/subscriptions/UIVIPCrow.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/ui/Picture.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"

REGISTER(UIVIPCrow);

void UIVIPCrow::OnFirstFrame() {
    TheStore().subscribed->onChange.Register(this, &UIVIPCrow::Refresh);
    Refresh();
}

void UIVIPCrow::Refresh() {
    auto& subscriptions = *TheStore().subscriptions;
    auto tier = subscriptions.CurrentSubscription();
    image->GetObject().SetActive(vIPReward ? Contains(TheStore().subscribed->View(), vIPReward) : subscriptions.IsVip());
    image->SetIcon(tier == VIPSubscriptionType::Diamond ? crowDiamond : tier == VIPSubscriptionType::Gold ? crowGold : crowSilver);
}
