#include "game/store/subscriptions/UIVIPBenefit.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "game/store/VIPReward.h"

REGISTER(UIVIPBenefit);

void UIVIPBenefit::OnFirstFrame() {
    title->SetLocalized(about, std::round(reward->iAPImprove * 100));
    for (std::size_t i = 0; i < ticks.size(); ++i) ticks[i]->SetActive(int(reward->SubscriptionType()) <= int(i) + 1);
}
