#include "game/store/subscriptions/UIVIPCrow.h"
#include "engine/data/Registry.h"
#include "engine/ui/Picture.h"
#include "game/store/subscriptions/VIPReward.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"

REGISTER(UIVIPCrow);

void UIVIPCrow::OnFirstFrame() {
    vIPSubscriptionManager->OnBecomeVIP.Register(this, &UIVIPCrow::Refresh);
    vIPSubscriptionManager->OnInitialize.Register(this, &UIVIPCrow::Refresh);
    Refresh();
}

void UIVIPCrow::Refresh() {
    auto tier = vIPSubscriptionManager->CurrentSubscription();
    image->GetObject().SetActive(vIPReward ? vIPSubscriptionManager->IsVipRewardActive(vIPReward) : vIPSubscriptionManager->IsVip());
    image->SetIcon(tier == VIPSubscriptionType::Diamond ? crowDiamond : tier == VIPSubscriptionType::Gold ? crowGold : crowSilver);
}
