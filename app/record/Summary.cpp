/*
 * Tallies events while the game runs and prints them together with totals that the managers keep
 * themselves. The constructor registers the listeners, so what happened before a Summary exists is
 * missing from its own counts. Print then reads the rest from the content, the world and the
 * boards, which is why it has to run while they still exist. Sections whose source can't be found
 * mostly leave out their lines, whereas the tallies are printed even at 0.
 */
#include "app/record/Summary.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/shared/ListenerCount.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/hero/battle/Companions.h"
#include "game/hero/battle/HeroAttack.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/LevelShared.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/progression/quests/QuestManager.h"
#include "game/services/offline/OfflineIncomeManager.h"
#include "game/store/StoreBoard.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/window/UIStore.h"
#include <fmt/format.h>
#include <sys/resource.h>
#include <cstdio>

// Finds the event by name and by the types of its arguments. If either doesn't match, nothing is
// registered and the count silently stays 0, so a renamed event shows up only as a zero in the
// output. The callback may ignore the arguments, as the one for VideoWatched does.
template <class... Args, class Does>
static void Listen(std::string_view event, Object* who, Does does) {
    if (auto* found = Statics<Content>().Find<SharedEvent<Args...>>(event)) found->Register(who, does);
}

// Gives 0 if the content has no such value. The listeners call it at the moment of the event, so
// they note the level as it stands then.
static int Level() {
    auto* level = Statics<Content>().Find<SharedInt>("CurrentLevel");
    return level ? level->GetValue() : 0;
}

Summary::Summary() {
    Listen<>("OnLevelWin", this, [this] { ++levelsWon; });
    // Each entry of the lists brings its own leading space. Losses at levels 7, 7 and 9 give " 7 7
    // 9", with repeats kept.
    Listen<>("OnLevelLose", this, [this] { ++levelsLost; lossesAt += " " + std::to_string(Level()); });
    Listen<>("OnZombieDie", this, [this] { ++kills; });
    // A boss adds to both counts from its own event: three zombies and one boss make 4 kills, 1 of
    // them a boss.
    Listen<>("OnCommonBossDie", this, [this] { ++kills; ++bossesKilled; });
    Listen<>("OnBossDie", this, [this] { ++kills; ++bossesKilled; });
    // The three kinds of upgrade share one counter, so the output doesn't tell them apart.
    for (auto* stat : {"OnUpgradeIncome", "OnUpgradeAttack", "OnUpgradeHealth"}) Listen<>(stat, this, [this] { ++upgradesBought; });
    // The time is cut to whole seconds: 93.7 is noted as 93.
    Listen<>("OnOpenSupply", this, [this] { ++suppliesOpened; suppliesAt += " " + std::to_string(int(Time::Unscaled())); });
    Listen<>("OpenCrate", this, [this] { ++cratesOpened; });
    ChallengeManager::OnWinChallenge().Register(this, [this](ChallengeType kind, int difficulty) {
        ++challengesWon;
        // Wins and losses go into the same list, so it shows them in the order they happened. A
        // win of difficulty 2 at level 14 is noted as the kind followed by "-2@14", a loss at
        // level 15 as "lost@15".
        challengesAt += fmt::format(" {}-{}@{}", EnumName(kind), difficulty, Level());
    });
    Listen<>("ChallengeLose", this, [this] { ++challengesLost; challengesAt += fmt::format(" lost@{}", Level()); });
    QuestManager::OnCollectQuest().Register(this, [this] {
        ++questsDone;
        questsAt += " " + std::to_string(int(Time::Unscaled()));
    });
    Listen<std::string>("VideoWatched", this, [this] { ++videosWatched; });
    // One listener for each currency, with a copy of its name as the key. The entry in the map
    // appears with the first earning, so a currency that never earned anything has none.
    for (auto* wallet : Statics<Content>().All<KV_Currency>())
        wallet->EarnedEvent.Register(this, [this, name = wallet->name](double amount) { earned[name] += amount; });
    // The parameter hides the map of the same name; this sum is kept apart from the amounts by
    // currency.
    Listen<EarnConfig>("OnEarn", this, [this](const EarnConfig& earned) { moneyEarned += double(earned.Value); });
}

void Summary::Print(double realSeconds) const {
    std::printf("simulated_seconds: %.1f\n", Time::Unscaled());
    // The lower bound keeps a run of no measurable length from dividing by zero.
    std::printf("simulated_per_real_second: %.0f\n", Time::Unscaled() / std::max(realSeconds, 1e-6));
    std::printf("frames: %lld\n", static_cast<long long>(Time::Frame()));
    PrintRoad();
    PrintEarnings();
    PrintFighters();
    PrintCamp();
    PrintGoals();
    PrintStrength();
    PrintPurchases();
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    auto& listeners = ListenerCount::Get();
    std::printf("listeners_joined: %d\nlisteners_left: %d\n", listeners.joined, listeners.left);
    std::printf("errors_logged: %d\n", Log::CountErrors());
    // Linux gives the peak in kilobytes: 204800 prints as 200.0.
    std::printf("peak_memory_mb: %.1f\n", double(usage.ru_maxrss) / 1024);
}

void Summary::PrintRoad() const {
    std::printf("level_reached: %d\n", Level());
    // No space stands before the list in the format, since the entries bring theirs. An empty list
    // ends the line at the colon.
    std::printf("levels_won: %d\nlevels_lost: %d\nlost_at_levels:%s\n", levelsWon, levelsLost, lossesAt.c_str());
    std::printf("kills: %d\nbosses_killed: %d\n", kills, bossesKilled);
    std::printf("money_earned: %.0f\n", moneyEarned);
    std::printf("upgrades_bought: %d\nsupplies_opened: %d\nsupplies_at_seconds:%s\n", upgradesBought, suppliesOpened, suppliesAt.c_str());
    std::printf("crates_opened: %d\n", cratesOpened);
    std::printf("quests_done: %d\nquests_at_seconds:%s\n", questsDone, questsAt.c_str());
    std::printf("videos_watched: %d\n", videosWatched);
}

void Summary::PrintEarnings() const {
    int boosts = 0;
    for (auto* boost : Statics<Content>().All<BoostSO>()) boosts += boost->Starts();
    for (auto* boost : Statics<Content>().All<Speed2XBoost>()) boosts += boost->Starts();
    std::printf("boosts_used: %d\n", boosts);
    // Coupons are held back for a line of their own below, which is printed even if none were
    // earned. Other currencies have a line only once they earned something.
    for (auto& [wallet, amount] : earned) if (wallet != "Coupon") std::printf("earned_%s: %.0f\n", wallet.c_str(), amount);
    std::printf("purse:");
    // Shows what is left at the end, not what was earned, with four significant digits: 1234567
    // appears as 1.235e+06.
    for (auto* wallet : Statics<Content>().All<KV_Currency>()) std::printf(" %s=%.4g", wallet->name.c_str(), wallet->Value());
    std::printf("\ncoupons_earned: %.0f\n", earned.contains("Coupon") ? earned.at("Coupon") : 0);
    if (auto* offline = TheWorld().Find<OfflineIncomeManager>()) std::printf("offline_income: %.0f\n", offline->Paid());
}

// Each block checks that its manager is there and, for allies and perks, initialized. Otherwise
// its lines are absent, which differs from a 0: nothing could be asked.
void Summary::PrintFighters() {
    if (WeaponManager::HasInstance()) {
        std::printf("weapons_owned: %td\nweapon_levels:", std::ranges::count_if(WeaponManager::ProtagonistWeapons(), EquipmentsManager::HaveWeapon));
        // Only owned weapons are listed, each as its name, a dash and its level. The heading was
        // printed without a line end, so the list follows on the same line.
        for (WeaponSet weapon : WeaponManager::ProtagonistWeapons())
            if (EquipmentsManager::HaveWeapon(weapon)) std::printf(" %s-%d", std::string(EnumName(weapon)).c_str(), WeaponManager::GetWeaponLevel(weapon));
        std::printf("\n");
    }
    if (auto& roster = TheAllies().roster; roster->Initialized()) {
        std::size_t fighting = roster->AlliesSlot().size();
        // Storage and slots are added because fighting allies aren't counted in storage: 5 stored
        // and 3 in slots give 8 owned, 3 fighting.
        std::printf("allies_owned: %zu\nallies_fighting: %zu\n", roster->AlliesStorage().size() + fighting, fighting);
        std::printf("allies_merged: %d\nrecruits: %d\n", roster->AmountMerges(), roster->AmountRecruited());
    }
    if (auto* perks = Statics<Content>().Find<PerksManagerSO>("Perks"); perks && perks->Initialized()) {
        auto owned = std::ranges::count_if(perks->perks, [](auto& perk) { return perk->Unlocked(); });
        std::printf("perks_owned: %td\nperks_used: %d\nperk_crates_opened: %d\n", owned, perks->AmountUsed(), perks->AmountCrateOpened());
    }
}

// The camp's three lines need its manager in the world, while the trained nodes come from a shared
// value in the content; either can be printed without the other.
void Summary::PrintCamp() {
    if (auto* camp = TheWorld().Find<CampSectionManager>())
        std::printf("buildings_built: %d\ncamp_level: %d\nresources_gathered: %.0f\n",
                    camp->GetAmountConstructed(), TheCamp().campLevel->GetLevel(), camp->GatheredInAll());
    if (auto* trained = Statics<Content>().Find<SharedInt>("AmountTrained")) std::printf("nodes_trained: %d\n", trained->GetValue());
}

void Summary::PrintGoals() const {
    std::printf("challenges_won: %d\nchallenges_lost: %d\nchallenges_at_levels:%s\n", challengesWon, challengesLost, challengesAt.c_str());
    if (auto* expeditions = TheWorld().Find<ExpeditionManager>()) std::printf("expeditions_claimed: %d\n", expeditions->History.GetTotal());
    int missions = 0;
    // Adds up the completed missions of all sets, so the line is printed even if there are no
    // sets, with 0.
    for (auto* set : Statics<Content>().All<KV_MissionsManagerSO>()) missions += set->TotalMissionCompleted();
    std::printf("missions_claimed: %d\n", missions);
    // A pass that exists but isn't initialized prints level 0 instead of being asked for its
    // level.
    if (auto* pass = Statics<Content>().Find<SurvivorPassManager>("SurvivorPass")) std::printf("pass_level: %d\n", pass->Initialized() ? pass->Level() : 0);
}

void Summary::PrintStrength() {
    if (auto* hero = TheWorld().Find<PlayerController>(); hero && hero->alliesController && WeaponManager::HasInstance()) {
        // The total attack includes the allies, so their part is subtracted to get the hero's own:
        // a total of 500 with 180 from allies prints 320 and 180. The check above needs the
        // allies' controller for that reason.
        LargeValue allies = hero->alliesController->GetAlliesNormalDPS();
        std::printf("hero_dps: %.0f\nallies_dps: %.0f\n", double(hero->attack->GetTotalDPSAttack() - allies), double(allies));
    }
}

void Summary::PrintPurchases() {
    auto* store = TheWorld().Find<UIStore>();
    // Both lines are printed in any case. Without a store window the first is 0, but the second is
    // still asked from the store's board, so it can be the larger one then.
    std::printf("purchases: %d\npurchases_for_real_money: %d\n", store ? store->AmountPurchases() : 0, TheStore().purchases->TotalPurchasedIAPs());
}
