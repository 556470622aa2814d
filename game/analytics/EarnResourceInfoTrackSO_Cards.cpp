/*
 * Reports the weapon cards, perks and allies that managers announce through events of their own.
 * Init subscribes to these events; from then on a handler for a list passes it to TrackEach, which
 * counts equal things and hands the joined lists to Track. Single gains, such as a merged ally or
 * an upgraded perk, go to Track directly. Except for SupplyManager, whose absence is checked, the
 * managers must exist before Init runs.
 */
#include "engine/data/Registry.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/store/supplies/TimedSupply.h"

/// Reports a list of cards or allies as one event. Equal ones are counted together, in the order in which the first of them came.
template <class Thing, class NameOf>
void EarnResourceInfoTrackSO::TrackEach(const char* type, const std::vector<Thing>& things, NameOf nameOf, const char* placement,
                                        const char* placementDetail, const std::string& reason) {
    // For the things A, B, A the counts are 2 and 1, so the names are "A,B", the amounts "2,1" and
    // the details "1,1".
    OrderedMap<std::string, int> numbers;
    for (auto& thing : things) ++numbers[std::string(nameOf(thing))];
    std::string types, names, amounts, details;
    for (auto& [name, number] : numbers.entries) {
        const char* comma = types.empty() ? "" : ",";
        // Done in two steps, because comma and type are both plain char pointers, which can't be
        // joined with +.
        types += comma;
        types += type;
        names += comma + name;
        amounts += comma + std::to_string(number);
        details += comma;
        details += "1";
    }
    Track(types, names, details, amounts, placement, placementDetail, reason);
}

// "RV" becomes "watch_ads", while "coupon" and "ingots" both become "exchange". Another payment
// goes on unchanged as the reason.
static std::string ReasonOf(const std::string& payment) {
    return payment == "RV" ? "watch_ads" : payment == "coupon" || payment == "ingots" ? "exchange" : payment;
}

void EarnResourceInfoTrackSO::Init() {
    auto nameOfPerk = [](const Ref<PerkSO>& perk) { return perk->name; };
    auto nameOfAlly = [](const Ref<AllyData>& ally) { return ally->Name; };
    auto nameOfWeapon = [](WeaponSet weapon) { return EnumName(weapon); };

    // A merge counts here as a gain of one ally, with its tier as the detail;
    // SpendResourceInfoTrackSO listens to the same event and reports two allies spent.
    TheAllies().roster->OnMerge.Register(this, [this](const SavedAlly& ally) {
        Track("ally", TheAllies().roster->GetAllyData(*ally)->Name, std::to_string(ally->Tier), "1", "allies_tab", "", "exchange");
    });
    // The handlers hold copies of the naming functions, since they run after Init has returned and
    // its locals are gone.
    TheAllies().roster->OnRecruitList.Register(this, [=, this](const AlliesManager::Kinds& allies) {
        TrackEach("ally", allies, nameOfAlly, "allies_tab", "", "exchange");
    });
    ThePerks().OnOpenPerkCrateWithInfo.Register(this, [=, this](const PerksManagerSO::Perks& perks, const std::string& payment) {
        TrackEach("perk", perks, nameOfPerk, "popup_crate_perk", "", ReasonOf(payment));
    });
    ThePerks().OnUpgradePerk.Register(this, [this](const Ref<PerkSO>& perk) {
        Track("perk", perk->name, "0", "1", "popup_perks", "upgrade_button", "exchange");
    });
    dailyWeapons->OnOpenTimedSupply.Register(this, [=, this](const std::vector<WeaponSet>& weapons) {
        TrackEach("weapon", weapons, nameOfWeapon, "home_shop", "timed_supply", "reward");
    });
    // Without a SupplyManager Init ends here, so subscriptions that don't need it must stand above
    // this line.
    if (!SupplyManager::HasInstance()) return;
    SupplyManager::Instance()->weaponSupply->OnOpenSupplyWithInfo.Register(this, [=, this](const std::vector<WeaponSet>& weapons, const std::string& payment) {
        TrackEach("weapon", weapons, nameOfWeapon, "popup_supply", "", ReasonOf(payment));
    });
}
