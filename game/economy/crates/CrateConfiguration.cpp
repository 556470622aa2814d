#include "game/economy/crates/CrateConfiguration.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/system/Random.h"
#include "game/progression/Gate.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(CrateType);
REGISTER(CrateConfiguration);

bool CrateType::IsUnlocked() const {
    return UnlockByTutorial ? Gate{.tutorial = TutorialCompletedToDrop}.IsOpen() : Gate{.level = MinLevelToDrop}.IsOpen();
}

Ref<CrateType> CrateConfiguration::GetRandomCrate() const {
    std::vector<Ref<CrateType>> open;
    std::ranges::copy_if(Crates, std::back_inserter(open), [](auto& type) { return type && type->IsUnlocked(); });
    if (open.size() < 2) return open.empty() ? nullptr : open[0];
    int last = playerConfigs->Get("LastCrate", -1), index = last;
    while (index == last) index = Random::Range(0, int(open.size()));
    playerConfigs->Set("LastCrate", index);
    return open[index];
}
