/*
 * Holds a table that tells for each kind of quest in it how progress is measured, what number is
 * asked for and which game events matter. Kinds that can be read off the game state, such as a
 * weapon's level, are measured afresh, and their events only ask the manager to refresh; for kinds
 * that happen over time, such as kills, the manager adds up the steps. Listen hooks a quest to its
 * events, and the checks compare Measure with Target. The rest turns a quest and its progress into
 * words.
 */
#include "game/progression/quests/QuestGoals.h"
#include "engine/object/Statics.h"
#include "game/ads/rewards/RewardHelper.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/numbers/LargeValue.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"

using Manager = QuestManager;
using Quest = QuestData;

/// Makes handlers that tell the manager of progress, and end with the quest.
struct QuestSteps {
    // The handlers hold a pointer to the manager itself, not to this struct: Listen makes the
    // struct as a temporary that is gone when it returns. The manager must live as long as the
    // handlers do.
    Manager& manager;
    const Object& listener;

    // For goals read from the game state: the event only says that the number may have changed.
    // CountOne and CountAmount are for goals that the manager adds up.
    Handler<> Refresh() const { return {&listener, [self = &manager] { self->Refresh(); }}; }
    Handler<> CountOne() const { return {&listener, [self = &manager] { self->Count(1); }}; }
    Handler<double> CountAmount() const { return {&listener, [self = &manager](double amount) { self->Count(amount); }}; }
};

/// For quests about spending: an upgrade that was paid with a video counts with its price. Any other video counts, too, if the
/// quest asks for little compared with that price.
static void CountVideo(Manager& manager, const Quest& quest, const std::string& placement) {
    // For a quest that asks for 10 the line is at 2990: an upgrade priced 3000 counts with any
    // video, one priced 500 only with its own. The stats are tested one by one, and each that
    // passes adds its own price.
    constexpr double dear = 299;
    for (UpgradeType stat : {UpgradeType::Income, UpgradeType::Health, UpgradeType::Attack}) {
        double price = UpgradeManager::GetNextPrice(stat);
        bool isItsVideo = placement == RewardHelper::GetRVPlacement(RewardHelper::GetRewardRequestButton(stat));
        if (isItsVideo || price >= dear * quest.RequirementValue) manager.Count(price);
    }
}

static void ListenToSpending(Manager& manager, const Quest& quest, const QuestSteps& steps) {
    GameBoxHelper::GetCurrency(quest.Currency)->SpentEvent.Register(steps.CountAmount());
    auto videos = RewardManager::Instance();
    if (!videos) return;
    // The quest is captured by reference and read at each video, so it must outlive the listener.
    videos->OnWatchAnyADS.Register(Handler<std::string>(&steps.listener, [&manager, &quest](const std::string& placement) {
        CountVideo(manager, quest, placement);
    }));
}

static CampLevel* GetCamp() { return CampSectionManager::HasInstance() ? TheCamp().campLevel.Get() : nullptr; }
static void ListenToBuildings(Manager&, const Quest&, const QuestSteps& steps) {
    if (!CampSectionManager::HasInstance()) return;
    CampSectionManager::Instance()->onBuildingBuild.Register(steps.Refresh());
    CampSectionManager::Instance()->onBuildingLevelUp.Register(steps.Refresh());
}

static void ListenToChallenge(Manager& manager, const Quest& quest, const QuestSteps& steps) {
    // Only the type is copied, so this handler doesn't depend on the quest. It refreshes rather
    // than counts, as the measure is the highest difficulty won.
    ChallengeManager::OnWinChallenge().Register(Handler<ChallengeType, int>(&steps.listener, [&manager, type = quest.ChallengeType](ChallengeType won, int) {
        if (won == type) manager.Refresh();
    }));
}

/// Expeditions of that rank from before the quest count, too.
static double CountExpeditions(const Manager& manager, const Quest& quest) {
    if (!ExpeditionManager::HasInstance()) return manager.GetCounted();
    // The larger of the two, not their sum, since an expedition claimed during the quest can be in
    // both: 3 in the history and 1 counted give 3.
    return std::max(manager.GetCounted(), double(ExpeditionManager::Instance()->History.GetCompletedsByRank(quest.ExpeditionRank)));
}
static void ListenToExpeditions(Manager& manager, const Quest& quest, const QuestSteps& steps) {
    if (!ExpeditionManager::HasInstance()) return;
    auto count = [&manager, rank = quest.ExpeditionRank](const Saved<Expedition>& claimed) {
        claimed->Rank == rank ? manager.Count(1) : manager.Refresh();
    };
    ExpeditionManager::Instance()->onCollectExpedition.Register(Handler<Saved<Expedition>>(&steps.listener, count));
}

// This and CountPerks give the target for quests about a whole rarity. RequirementValue can't
// serve as the target there, because it holds the level to be reached.
static double CountWeapons(const Quest& quest) { return double(WeaponManager::GetWeaponByRarity(quest.Rarity).size()); }
static double CountPerks(const Manager&, const Quest& quest) {
    return double(ThePerks().GetPerksByRarity(quest.Rarity).size());
}

// A row names just what differs from these defaults: the manager's own count, compared with
// RequirementValue. The rows use designated initializers, so their entries must keep the order of
// the fields here.
struct QuestGoal {
    double (*measure)(const Manager&, const Quest&) = [](const Manager& manager, const Quest&) { return manager.GetCounted(); };
    void (*listen)(Manager&, const Quest&, const QuestSteps&) = nullptr;
    double (*target)(const Manager&, const Quest&) = [](const Manager&, const Quest& quest) { return quest.RequirementValue; };
    // Setting this also marks the goal as counted, which makes IsReached return false for it.
    bool (*wasDone)(const Manager&) = nullptr;  // for goals that count from the quest's beginning: whether the player has ever done it
};

// A row has either a measure with refreshing events, or counting events with wasDone; Expeditions
// alone mixes both. The lambdas touch the game only when called, so the table can be built before
// any manager exists. Level measures one less than the current level: a requirement of 10 is met
// on level 11.
static const OrderedMap<QuestType, QuestGoal> goals{{
    {QuestType::Upgrade, {
        .measure = [](const Manager&, const Quest& quest) { return UpgradeManager::HasInstance() ? double(UpgradeManager::GetLevel(quest.UpgradeType)) : 0; },
        .listen = [](Manager&, const Quest& quest, const QuestSteps& steps) {
            auto stat = UpgradeManager::HasInstance() ? UpgradeManager::Find(quest.UpgradeType) : nullptr;
            if (stat && stat->OnUpgrade) stat->OnUpgrade->RegisterPlain(steps.Refresh());
        } }},
    {QuestType::Ally, {
        .measure = [](const Manager&, const Quest& quest) { return double(TheAllies().roster->collection->GetAmountAllies(quest.Tier)); },
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) {
            // Both events matter: recruiting adds allies, and merging can change how many there
            // are of a tier.
            TheAllies().roster->OnRecruit.Register(steps.Refresh());
            TheAllies().roster->OnMerge.Register(steps.Refresh());
        } }},
    {QuestType::Kill, {
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { TheBattle().onZombieDie->RegisterPlain(steps.CountOne()); },
        .wasDone = [](const Manager&) { return true; } }},
    {QuestType::Level, {
        .measure = [](const Manager&, const Quest&) { return TheRun().Level() - 1.0; },
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { TheRun().currentLevel->RegisterChange(steps.Refresh()); } }},
    {QuestType::Open, {
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) {
            if (SupplyManager::HasInstance()) SupplyManager::Instance()->weaponSupply->OnOpenSupplyWithInfo.Register(steps.CountOne());
        },
        .wasDone = [](const Manager&) { return SupplyManager::HasInstance() && SupplyManager::Instance()->weaponSupply->Ladder().Pulls() > 0; } }},
    {QuestType::Weapon, {
        .measure = [](const Manager&, const Quest& quest) { return WeaponManager::HasInstance() ? double(WeaponManager::GetWeaponLevel(quest.Weapon)) : 0; },
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { WeaponManager::OnUpgradeWeapon().Register(steps.Refresh()); } }},
    {QuestType::DPS, {
        .measure = [](const Manager&, const Quest&) { return double(TheBattle().currentDPS->GetValue()); },
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { TheBattle().currentDPS->RegisterChange(steps.Refresh()); } }},
    {QuestType::Spend, { .listen = ListenToSpending, .wasDone = [](const Manager&) { return true; } }},
    {QuestType::Tap, {
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { TheBattle().onTapDid->RegisterPlain(steps.CountOne()); },
        .wasDone = [](const Manager&) { return true; } }},
    {QuestType::Challenge, {
        .measure = [](const Manager&, const Quest& quest) { return double(ChallengeManager::GetHighestDifficultyWon(quest.ChallengeType)); },
        .listen = ListenToChallenge }},
    {QuestType::HeroTraining, {
        .measure = [](const Manager&, const Quest&) { return double(TheHero().amountTrained->GetValue()); },
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { TheHero().amountTrained->RegisterChange(steps.Refresh()); } }},
    {QuestType::UpgradeRarityWeapons, {
        .measure = [](const Manager&, const Quest& quest) {
            // For a requirement of level 5 and a rarity with 8 weapons, 6 of them at that level,
            // this gives 6 against a target of 8. Saturate keeps a huge requirement within the
            // range of int.
            return double(WeaponManager::GetAmountWeaponLevelByRarity(quest.Rarity, Saturate<int>(quest.RequirementValue)));
        },
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { WeaponManager::OnUpgradeWeapon().Register(steps.Refresh()); },
        .target = [](const Manager&, const Quest& quest) { return CountWeapons(quest); } }},
    {QuestType::CampLevel, {
        .measure = [](const Manager&, const Quest&) { return GetCamp() ? double(GetCamp()->GetLevel()) : 0; },
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { if (GetCamp()) GetCamp()->onLevelUp.Register(steps.Refresh()); } }},
    {QuestType::Expeditions, { .measure = CountExpeditions, .listen = ListenToExpeditions }},
    {QuestType::UpgradeBuilding, {
        .measure = [](const Manager&, const Quest& quest) {
            return CampSectionManager::HasInstance() ? double(CampSectionManager::Instance()->GetBuildingLevel(quest.Building)) : 0;
        },
        .listen = ListenToBuildings }},
    {QuestType::Recruit, {
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { TheAllies().roster->OnPullGacha.Register(steps.CountOne()); },
        .wasDone = [](const Manager&) { return TheAllies().roster->AmountGachaOpened() > 0; } }},
    {QuestType::OpenCrate, {
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { ThePerks().OnOpenPerkCrate.Register(steps.CountOne()); },
        .wasDone = [](const Manager&) { return ThePerks().Ladder().Pulls() > 0; } }},
    {QuestType::UpgradePerks, {
        .measure = [](const Manager&, const Quest& quest) {
            // Works as for weapons: RequirementValue is the level, and CountPerks gives the
            // target.
            return double(ThePerks().GetAmountPerksLevelByRarity(quest.Rarity, Saturate<int>(quest.RequirementValue)));
        },
        .listen = [](Manager&, const Quest&, const QuestSteps& steps) { ThePerks().OnUpgradePerk.Register(steps.Refresh()); },
        .target = CountPerks }},
}};

/// The quest's row of the table. A kind without a row never gets further.
static const QuestGoal& GoalOf(const Quest& quest) {
    // Static, so that the returned reference stays valid. It has no listener, so Listen registers
    // nothing for such a quest.
    static const QuestGoal unknown;
    const QuestGoal* goal = goals.Find(quest.QuestType);
    return goal ? *goal : unknown;
}

double QuestGoals::Measure(const Manager& manager, const Quest& quest) { return GoalOf(quest).measure(manager, quest); }
double QuestGoals::Target(const Manager& manager, const Quest& quest) { return GoalOf(quest).target(manager, quest); }
// Tells whether the game state alone already meets the goal. Counted kinds return false whatever
// their count is; that includes expeditions, which have no wasDone but may rest on the manager's
// count.
bool QuestGoals::IsReached(const Manager& manager, const Quest& quest) {
    bool isCounted = GoalOf(quest).wasDone || quest.QuestType == QuestType::Expeditions;
    return !isCounted && Measure(manager, quest) >= Target(manager, quest);
}
// Judges by the past: kinds with wasDone ask that, which is simply true for kills, spending and
// taps, and the others compare as usual. Expeditions take the second way, as their measure
// includes the history.
bool QuestGoals::WasDoneEarlier(const Manager& manager, const Quest& quest) {
    auto wasDone = GoalOf(quest).wasDone;
    return wasDone ? wasDone(manager) : Measure(manager, quest) >= Target(manager, quest);
}
void QuestGoals::Listen(Manager& manager, const Quest& quest, const Object& listener) {
    if (auto listen = GoalOf(quest).listen) listen(manager, quest, {manager, listener});
}

// ---- in words

/// Writes a number as other screens do: strength, prices and counts each have their own format.
static std::string InDigits(const Quest& quest, double number) {
    // Numbers up to this are cut, not rounded, so 14.9 of 15 shows as 14 and doesn't look finished
    // too soon. 9999 is still written out, and 10000 gets the short form.
    constexpr double mostCounted = 9999;
    if (quest.QuestType == QuestType::DPS) return KV_KiloFormat::FormatNumber(number);
    return number <= mostCounted ? NumberText(std::floor(number)) : KV_KiloFormat::FormatNumberNoCase(number);
}

static std::string GetValue(const Quest& quest, std::string_view key) {
    // The keys are the words in braces in the quest texts. An unknown one gives nothing, so its
    // placeholder vanishes from the text.
    if (key == "requirement") return InDigits(quest, quest.RequirementValue);
    if (key == "upgrade") return GameBoxHelper::GetName(quest.UpgradeType);
    if (key == "tier") return std::to_string(quest.Tier);
    if (key == "weapon") return WeaponManager::GetWeaponName(quest.Weapon);
    if (key == "rarity") return GameBoxHelper::GetName(quest.Rarity);
    if (key == "currency") return GameBoxHelper::GetName(quest.Currency);
    if (key == "challenge") return GameBoxHelper::GetName(quest.ChallengeType);
    if (key == "building") return GameBoxHelper::GetName(quest.Building);
    if (key == "rank") return GameBoxHelper::GetName(quest.ExpeditionRank);
    return "";
}

/// The key of the quest's text. The first quests of some kinds have a text of their own.
static std::string GetTextKey(const Quest& quest) {
    // The tier is tested first, so a quest for a single ally of tier 1 gets the unlock text;
    // FirstAlly is for one ally of tier 2 or more.
    if (quest.QuestType == QuestType::Ally && quest.Tier < 2) return "quest.UnlockAlly";
    if (quest.QuestType == QuestType::Ally && quest.RequirementValue < 2) return "quest.FirstAlly";
    if (quest.QuestType == QuestType::UpgradeBuilding && quest.RequirementValue < 2) return "quest.BuildBuilding";
    return fmt::format("quest.{}", EnumName(quest.QuestType));
}

std::string QuestGoals::Describe(const Quest& quest) {
    std::string text = Statics<Texts>().Get(GetTextKey(quest));
    // In "Kill {requirement}" with 50, from is 5, and the 13 characters of the placeholder give
    // way to "50". The search goes on behind the inserted value, so braces within it aren't read
    // as keys. An opening brace without a closing one ends the loop.
    for (std::size_t from = 0, to; (from = text.find('{', from)) != text.npos && (to = text.find('}', from)) != text.npos;) {
        std::string value = GetValue(quest, std::string_view(text).substr(from + 1, to - from - 1));
        text.replace(from, to - from + 1, value);
        from += value.size();
    }
    return text;
}

/// "12/15": the second number is the quest's target; for quests about all weapons or perks of a rarity, that is how many there are.
std::string QuestGoals::GetProgress(const Manager& manager, const Quest& quest) {
    // Also the upper limit of the first number: 20 of 15 reads "15/15".
    double target = Target(manager, quest);
    return fmt::format("{}/{}", InDigits(quest, std::min(Measure(manager, quest), target)), InDigits(quest, target));
}
