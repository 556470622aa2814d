#include "game/perks/manager/PerkAnalytics.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"

REGISTER(PerkAnalytics);

void PerkAnalytics::OnFirstFrame() {
    ThePerks().OnUpgradePerk.Register(this, [](const Ref<PerkSO>& perk) {
        Statics<DesignEvents>().Design(fmt::format("perks:upgrade:{}:{}", Utility::ToSnakeCase(perk->name), perk->Level()), TheRun().Level());
    });
    ThePerks().OnOpenPerkCrateWithInfo.Register(this, [](const PerksManagerSO::Perks& cards, const std::string& payment) {
        Rarity highest = Rarity::Common;
        for (auto& perk : cards) highest = std::max(highest, perk->rarity);
        Statics<DesignEvents>().Design(fmt::format("perks:crates:{}:{}", payment, EnumName(highest)), TheRun().Level());
    });
}
