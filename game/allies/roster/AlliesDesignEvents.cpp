#include "game/allies/roster/AlliesDesignEvents.h"
#include "engine/services/Analytics.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/RunBoard.h"

void AlliesDesignEvents::Begin(AlliesManager& manager) {
    if (std::exchange(alliesManager, &manager)) return;
    manager.OnMerge.Register(this, &AlliesDesignEvents::NewAlly);
    manager.OnRecruit.Register(this, &AlliesDesignEvents::NewAlly);
    manager.collection->OnUpgradeTierRarity.Register(this, &AlliesDesignEvents::AlliesCollection);
}

void AlliesDesignEvents::NewAlly(const SavedAlly& ally) {
    auto& kind = alliesManager->GetAllyData(*ally);
    Statics<DesignEvents>().Design(fmt::format("allies:tier:{}:{}", EnumName(kind->Rarity), kind->Name), TheRun().Level());
}

/// The report has the number of levels that were claimed.
void AlliesDesignEvents::AlliesCollection(AllyRarity rarity) {
    int level = alliesManager->collection->GetTierRarity(rarity);
    std::string claimed = level > 10 ? "high" : std::to_string(level - 1);
    Statics<DesignEvents>().Design(fmt::format("allies:collection:{}:{}", EnumName(rarity), claimed), TheRun().Level());
}
