/*
 * Searches the subscribed list for the first reward of a kind.
 */
#include "game/store/VIPReward.h"
#include "engine/data/Registry.h"
#include "engine/system/Application.h"
#include "game/allies/types.h"
#include "game/store/StoreBoard.h"

REGISTER(VIPReward);
REGISTER_AS(SharedVariable<std::vector<Ref<VIPReward>>>, VIPRewardList);

Ref<VIPReward> Subscribed(VIPRewardType type) {
    // Comes before TheStore(), so features that ask during shutdown get null and don't touch the
    // board.
    if (Application::Get().HasEnded()) return nullptr;
    auto& all = TheStore().subscribed->View();
    auto found = std::ranges::find(all, type, [](auto& reward) { return reward->VIPRewardType(); });
    return found == all.end() ? nullptr : *found;
}
