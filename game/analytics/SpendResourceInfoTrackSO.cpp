/*
 * Reports what the player uses up as SpendInfo records through OnSpendResource. Currencies come in
 * through Track, called by whoever takes them; for banks, multipliers, cards, allies and keys,
 * Init subscribes to the events of their managers. Amounts are written by
 * EarnResourceInfoTrackSO::FormatAmount, so gains and expenses have the same number format. Init
 * reaches through the allies, perks and sidegames boards, so these must be set up before it runs.
 */
#include "game/analytics/SpendResourceInfoTrackSO.h"
#include "engine/data/Registry.h"
#include "game/allies/AlliesBoard.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/library/Utility.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/level/run/LevelMultiplierManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/wheel/WheelOfFortuneManager.h"

REGISTER(SpendResourceInfoTrackSO);

// Here reason comes before placement, whereas EarnResourceInfoTrackSO::Track has it last. All
// three are strings, so a mix-up would compile.
void SpendResourceInfoTrackSO::Track(Currency currency, double amount, std::string reason, std::string placement,
                                     std::string placementDetail) {
    OnSpendResource.Raise({"currency", Utility::ToSnakeCase(EnumName(currency)), EarnResourceInfoTrackSO::FormatAmount(amount),
                           std::move(reason), std::move(placement), std::move(placementDetail)});
}

void SpendResourceInfoTrackSO::Init() {
    // Handlers keep a copy of this function, and with it the pointer to this asset. It takes plain
    // char pointers, which stay valid because Init passes literals for them.
    auto tell = [this](const char* type, std::string_view name, double amount, const char* reason, const char* placement, const char* detail) {
        OnSpendResource.Raise({type, Utility::ToSnakeCase(name), EarnResourceInfoTrackSO::FormatAmount(amount), reason, placement, detail});
    };
    // For events that carry no data: each raise counts as one piece used. The outer function may
    // capture by reference, since it is called only within Init, but the handler outlives Init and
    // must copy.
    auto used = [&](Event<>& event, const char* type, const char* name, const char* placement, const char* detail) {
        event.Register(this, [=] { tell(type, name, 1, "use", placement, detail); });
    };
    used(ThePerks().OnUseBank, "bank", "crate", "popup_crate_perk", "button_crate");
    used(TheSidegames().wheel->OnUseBank, "bank", "spins_wheel", "popup_wheel_of_fortune", "button_spin");
    used(levelMultiplierManager->OnUse, "item", "level_multiplier", "level_end", "");
    used(challengeMultiplierManager->OnUse, "item", "challenge_multiplier", "popup_challenge", "");
    // Checked in place and not with an early return, since the subscriptions below don't depend on
    // SupplyManager.
    if (SupplyManager::HasInstance()) used(SupplyManager::Instance()->weaponSupply->OnUseBank, "bank", "supply", "popup_supply", "button_supply");

    TheAllies().roster->OnMerge.Register(this, [=](const SavedAlly& ally) {
        // A merge spends two allies, while EarnResourceInfoTrackSO reports the one that comes out
        // of it.
        tell("ally", TheAllies().roster->GetAllyData(*ally)->Name, 2, "exchange", "allies_tab", "");
    });
    ThePerks().OnUpgradePerkWithInfo.Register(this, [=](const Ref<PerkSO>& perk, int cards) {
        tell("perk", perk->name, cards, "exchange", "popup_perks", "upgrade_button");
    });
    EquipmentsManager::OnRemoveCards().Register(this, [=](WeaponSet weapon, int cards) {
        tell("weapon", EnumName(weapon), cards, "exchange", "popup_equipments", "button_upgrade");
    });
    // Without a ChallengeManager Init ends here, so subscriptions that don't need it belong above
    // this line.
    if (!ChallengeManager::HasInstance()) return;
    ChallengeManager::Instance()->OnUseKey.Register(this, [=](const Ref<ChallengeConfiguration>& challenge) {
        tell("challenge_key", EnumName(challenge->Type), 1, "use", "popup_challenge", "");
    });
}
