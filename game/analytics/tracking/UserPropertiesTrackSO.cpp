/*
 * Takes a snapshot of the player from the boards, managers and preferences of the game and puts it
 * into one flat record. Nothing is cached, so each call reads the present values. Heroes, allies
 * and weapons are pressed into text, with ":" inside an entry and "," between entries.
 * LevelManager, QuestManager, SupplyManager and WeaponManager may be absent and then give a
 * default; the boards are used without such a check and must be ready.
 */
#include "game/analytics/tracking/UserPropertiesTrackSO.h"
#include "engine/data/Registry.h"
#include "engine/net/Reachability.h"
#include "engine/prefs/Preferences.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/analytics/milestones/InstallAttributionStore.h"
#include "game/analytics/tracking/KV_DailyActiveDaysTracker.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/hero/HeroData.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/run/LevelManager.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/quests/QuestManager.h"
#include "game/save/KV_IDGenerator.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/startup/remote/KV_ServiceSuiteInit.h"
#include "game/store/StoreBoard.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(UserPropertiesTrackSO);

static std::string NameOfConnection() {
    // The value of GetReachability is the index here, so the names must keep the order of its
    // enum, and a new value there needs a name here.
    constexpr std::array names{"offline", "wifi", "mobile_data"};
    return names[std::size_t(GetReachability())];
}

static double BalanceOf(Currency currency) { return GameBoxHelper::GetCurrency(currency)->Value(); }

// Gives the same two properties, under the same names and conditions, as GetProperties does;
// change them together. A closed or absent slot machine gives "" and 0 instead of leaving them
// out.
ReportValues UserPropertiesTrackSO::GetSlotMachineProperties() const {
    auto& slotMachine = TheSidegames().slotMachine;
    bool isOpen = slotMachine && slotMachine->IsActiveNow();
    return {{{"event_current", isOpen ? "slot_machine" : ""}, {"balance_token_n", isOpen ? slotMachine->Tokens() : 0}}};
}

UserPropertiesTrackSO::PropertiesInfo UserPropertiesTrackSO::GetProperties() const {
    auto& stored = Preferences::Plain();
    auto& slotMachine = TheSidegames().slotMachine;
    // Also guards the pointer: Tokens is asked below only if this is true, so a missing slot
    // machine is never followed.
    bool isFairOpen = slotMachine && slotMachine->IsActiveNow();
    // Read once, so that the flag and the count agree: 3 purchases give is_iap_user_n 1 and
    // iap_count_n 3, none give 0 and 0.
    int purchases = TheStore().purchases->TotalPurchasedIAPs();
    // Designated initializers must stand in the order in which PropertiesInfo declares its
    // members. A new property goes to the same place in both, and into FIELDS.
    return {
        .level_current = TheRun().Level(),
        .mode_current = LevelManager::HasInstance() ? LevelManager::Instance()->Game_Mode() : "normal",
        .event_current = isFairOpen ? "slot_machine" : "",
        .user_id = KV_IDGenerator::KV_ID(),
        .connection_type = NameOfConnection(),
        .suite_exp = KV_ServiceSuiteInit::AnalyticsExperiments(),
        .ua_network = InstallAttributionStore::Get("ua_network"),
        .ua_campaign = InstallAttributionStore::Get("ua_campaign"),
        .ua_adgroup = InstallAttributionStore::Get("ua_adgroup"),
        .ua_creative = InstallAttributionStore::Get("ua_creative"),
        .ua_tracker_name = InstallAttributionStore::Get("ua_tracker_name"),
        .is_iap_user_n = purchases > 0,
        .iap_count_n = purchases,
        .active_day_n = KV_DailyActiveDaysTracker::ActiveDay(),
        .win_streak_n = stored.GetInt("win_streak_n"),
        .lose_streak_n = stored.GetInt("lose_streak_n"),
        .survivor_info_current = GetSurvivorInfo(),
        .allies_info_current = GetAlliesInfo(),
        .weapon_info_current = GetWeaponsIfo(),
        .quests_current = QuestManager::HasInstance() ? QuestManager::CurrentQuest() : 0,
        .balance_money_n = BalanceOf(Currency::Money),
        .balance_ingot_n = BalanceOf(Currency::Ingot),
        .balance_food_n = BalanceOf(Currency::Food),
        .balance_coupon_n = BalanceOf(Currency::Coupon),
        .balance_materials_n = BalanceOf(Currency::Material),
        .balance_supply_n = SupplyManager::HasInstance() ? SupplyManager::SupplyRewardsAmount() : 0,
        .balance_crate_n = ThePerks().Bank(),
        .balance_radio_n = BalanceOf(Currency::Radio),
        .balance_token_n = isFairOpen ? slotMachine->Tokens() : 0,
        .camp_level_n = TheCamp().campLevel->GetLevel(),
    };
}

// Puts the comma before an entry, and not before the first, so the list never ends with one.
static void Join(std::string& list, const std::string& one) { list += (list.empty() ? "" : ",") + one; }

// Leaves out locked heroes, so the text is empty if none is unlocked. The name is turned into
// snake case, while the rank keeps its enum name.
std::string UserPropertiesTrackSO::GetSurvivorInfo() const {
    std::string list;
    for (auto& hero : TheHero().heroes->View())
        if (!hero->Locked()) Join(list, fmt::format("{}:{}", Utility::ToSnakeCase(hero->NameTrack), EnumName(hero->Rank)));
    return list;
}

/// Lists how many allies there are of each kind and tier, those of the formation first.
std::string UserPropertiesTrackSO::GetAlliesInfo() const {
    // Adds up the formation and the storage together: one ally in a slot and one in storage, of
    // the same kind and tier, make a single entry with amount 2.
    OrderedMap<int, OrderedMap<int, int>> amounts;  // by kind and tier
    for (auto* allies : {&TheAllies().roster->AlliesSlot(), &TheAllies().roster->AlliesStorage()})
        for (auto& ally : *allies) ++amounts[ally->IndexAlly][ally->Tier];
    std::string list;
    for (auto& [kind, tiers] : amounts.entries) {
        // The kind serves as an index into Allies(), so IndexAlly must be the ally's position in
        // that list.
        std::string name = Utility::ToSnakeCase(TheAllies().roster->Allies()[kind]->Name);
        // Two allies "hinge" of tier 1 and one of tier 2 give "hinge:1:2,hinge:2:1".
        for (auto& [tier, amount] : tiers.entries) Join(list, fmt::format("{}:{}:{}", name, tier, amount));
    }
    return list;
}

// Lists the protagonist's weapons as name and level, or nothing while there is no WeaponManager.
std::string UserPropertiesTrackSO::GetWeaponsIfo() {
    std::string list;
    if (!WeaponManager::HasInstance()) return list;
    for (WeaponSet weapon : WeaponManager::ProtagonistWeapons())
        Join(list, fmt::format("{}:{}", Utility::ToSnakeCase(EnumName(weapon)), WeaponManager::GetWeaponLevel(weapon)));
    return list;
}
