/*
 * Carries out a developer's command given as text, such as "take_hero 2". Run finds the name in
 * the table `commands`, ReadValue turns the second word into a number, and the function of that
 * row does the work. Where a command offers names, the number is a place in that list, counted
 * from 1, so the function must look into the same list in the same order. Unknown names throw a
 * runtime_error with a suggestion. Apart from that, OnFrame follows the first finger, and ten
 * strokes to and fro open the console window.
 */
#include "app/console/AllCommands.h"
#include "app/console/CampCommands.h"
#include "app/console/ConsoleWindow.h"
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/shared/SharedVariable.h"
#include "engine/system/Application.h"
#include "engine/view/Screen.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/formation/SlotLock.h"
#include "game/allies/formation/SlotPosition.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/BuildingData.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/RunBoard.h"
#include "game/core/pools/KV_StreamedPoolObject.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/economy/Reward.h"
#include "game/economy/crates/CrateManager.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/kinds/EnemyData.h"
#include "game/level/run/LevelEnemies.h"
#include "game/level/run/LevelManager.h"
#include "game/level/run/LevelRoad.h"
#include "game/perks/cast/PerkOnActiveDispatcher.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/progression/pass/SP_MissionsTracker.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestGoals.h"
#include "game/progression/quests/QuestManager.h"
#include "game/save/KV_IDGenerator.h"
#include "game/save/KV_SaveGroup.h"
#include "game/services/compensation/KV_CompensationManager.h"
#include "game/services/rating/RateManager.h"
#include "game/sidegames/train/MG_Manager.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/tutorial/manager/SubTutorialManager.h"
#include <fmt/ranges.h>
#include <algorithm>
#include <sstream>

namespace {
using Choices = std::vector<std::string>;

// `run` is a plain function pointer, so a lambda in the table can't capture anything. Without
// `choices`, the value goes to `run` unchecked.
struct KnownCommand {
    std::string_view name, about;
    void (*run)(int value);
    Choices (*choices)() = nullptr;  // the names that a command accepts; `run` gets the place of the chosen one, from 1 on
};

// The order is kept, since a name's place is what `run` receives. A command must index the very
// list that its names were made from.
template <class T>
Choices NamesOf(const std::vector<T>& all) {
    Choices names;
    for (auto& one : all) names.push_back(one->name);
    return names;
}
Choices PerkNames() { return NamesOf(Statics<Content>().All<PerkSO>()); }
Choices HeroNames() { return NamesOf(TheHero().heroes->GetValue()); }
Choices BuildingNames() { return NamesOf(CampCommands::GetAll()); }
auto& Challenges() { return Statics<Content>().Find<ChallengesConfiguration>("Challenges")->Challenges; }
Choices ChallengeNames() { return NamesOf(Challenges()); }
Choices AllyNames() { return NamesOf(TheAllies().roster->allies); }
Choices EnemyNames() { return NamesOf(Statics<Content>().All<EnemyData>()); }
// Same order as ProtagonistWeapons, into which TakeWeapon reaches with the number.
Choices WeaponNames() {
    Choices names;
    for (WeaponSet weapon : WeaponManager::ProtagonistWeapons()) names.emplace_back(EnumName(weapon));
    return names;
}

// The currency is a template argument, so that each instance has the signature that the table
// wants.
template <Currency currency>
void Add(int amount) { GameBoxHelper::GetCurrency(currency)->Earn(amount); }

/// Every currency flies to its counter on the screen, as a reward does.
void DropAll(int amount) {
    Vector3 middle(Vector2(Screen::GetSize()) / 2.f, 0);
    for (auto& [name, currency] : EnumNames<Currency>()) GameBoxHelper::GetCurrency(Currency(currency))->EarnInDrops(amount, 3, middle);
    Reward{.RewardType = RewardType::Supply, .Amount = 3}.CollectReward(3, middle);
}

// Throws where the scene has no level manager, so the commands that load levels can use the result
// without a test.
KV_LevelManager& Levels() {
    auto* levels = TheWorld().Find<KV_LevelManager>();
    if (!levels) throw std::runtime_error("no level can be loaded in this scene");
    return *levels;
}

void Recruit(int amount) { TheAllies().roster->Recruit(amount, true); }

/// Puts the ally into the first place of the formation.
void TakeAlly(int number) {
    auto& roster = TheAllies().roster;
    // Numbers of commands start at 1 and indices at 0, so ally 1 has IndexAlly 0.
    roster->CloneAlly({.IndexAlly = number - 1, .Tier = 1}, true);
    // Relies on the clone just made being the last in the storage.
    roster->PutAllyInSlot(roster->AlliesStorage().back(), 0);
}

/// Spawns five enemies of a kind in any level, with the notice that introduces them to the player.
void MeetEnemy(int number) {
    auto kinds = Statics<Content>().All<EnemyData>();
    auto level = LevelManager::Instance();
    if (!level) return;
    EnemyData& kind = *kinds[number - 1];
    // The enemies join when the pool reports that it is ready, and none come if it reports a
    // failure. The hero's position is read at that moment, so they appear ahead of where he is by
    // then: side by side, from 2 to the left to 2 to the right, 8 further on.
    kind.Pool->Init([&kind, level](bool isReady) {
        for (int i = -2; isReady && i <= 2; ++i) {
            Vector3 ahead = TheBattle().protagonist->GetValue()->GetPosition() + Vector3(i, 0, 8);
            level->enemies->Join(*kind.Pool->Get(ahead, LevelRoad::towardsHero)->Get<EnemyController>());
        }
    });
    // Outside the callback, so the notice doesn't depend on whether the pool gets ready.
    TheBattle().showNewEnemy->Raise(kind.Kind);
}

/// Removes all allies of one type, from the formation, too.
template <AllyType type>
void ClearAllies(int) {
    auto& roster = *TheAllies().roster;
    auto isMeant = [&](const SavedAlly& ally) { return roster.GetAllyData(*ally)->Type == type; };
    // Goes through a copy, because MoveStorage changes the formation during the loop. Allies moved
    // here are in the storage afterwards, where the next loop finds them, so the two loops can't
    // be swapped.
    for (auto& ally : std::vector(roster.AlliesSlot())) if (isMeant(ally)) roster.MoveStorage(ally);
    for (auto& ally : roster.AlliesStorage()) if (isMeant(ally)) roster.DiscardAlly(ally);
    // Once for all that were discarded, after the loop has ended.
    roster.ConfirmDiscard();
    Application::Get().Quit();
}
void ClearAllAllies(int) {
    // Deletes the saved group as a whole instead of going through the roster, then quits the game.
    Statics<Content>().Find<KV_SaveGroup>("AlliesSave")->DeleteData();
    Application::Get().Quit();
}

/// Unlocks all places of the formation and fills them with allies of all rarities.
void FillFormation(int tier) {
    auto& roster = TheAllies().roster;
    auto* formation = TheWorld().Find<AlliesController>();
    // Without a formation in the scene, the loop doesn't run at all.
    for (int slot = 0; formation && slot < int(formation->slots.size()); ++slot) {
        if (auto& lock = formation->slots[slot]->slotLock) lock->Unlock();
        // Steps of 7 mix the kinds: with 10 allies, places 0 to 3 get the indices 3, 0, 7 and 4. A
        // tier below 1, as when no value is given, becomes 1.
        roster->CloneAlly({.IndexAlly = (slot * 7 + 3) % int(roster->allies.size()), .Tier = std::max(1, tier)}, true);
        roster->PutAllyInSlot(roster->AlliesStorage().back(), slot);
    }
}

/// Fires a perk, even if the player doesn't have it.
void FirePerk(int number) {
    // Does nothing in a scene without a dispatcher.
    if (auto* battle = TheWorld().Find<PerkOnActiveDispatcher>()) battle->TryExecute(Statics<Content>().All<PerkSO>()[number - 1]);
}

void SkipTutorials(int) {
    // Raised while the lessons still exist; the next line destroys them.
    Statics<Content>().Find<SharedVoidEvent>("PauseTutorial")->Raise();
    for (auto* lesson : TheWorld().FindAll<SubTutorialManager>()) TheWorld().Destroy(lesson->GetObject());
}

void GivePerks(int cards) {
    // Without a value the number is 0, and each perk then gets one card.
    for (auto* perk : Statics<Content>().All<PerkSO>()) perk->AddCards(std::max(1, cards));
}

void TakeWeapon(int number) {
    WeaponSet weapon = WeaponManager::ProtagonistWeapons()[number - 1];
    // One card is enough to own a weapon he lacks. It has to come before the weapon is equipped.
    if (!EquipmentsManager::HaveWeapon(weapon)) EquipmentsManager::AddCards(weapon, 1);
    WeaponManager::SetEquippedWeapon(weapon, true);
    // Whoever reads the shared variable learns of the change here, in addition to the manager
    // being told above.
    Statics<Content>().Find<WeaponDataVariable>("EquippedWeapon")->SetValue(WeaponManager::GetWeaponData(weapon));
}

/// Upgrades the hero's present weapon, and adds the cards that this costs.
void ImproveWeapon(int level) {
    WeaponSet weapon = WeaponManager::Primary();
    // A weapon that has reached the level, or is above it, stays as it is. The cost is asked for
    // again in each round, as it belongs to the weapon's present level.
    while (WeaponManager::GetWeaponLevel(weapon) < level) {
        EquipmentsManager::AddCards(weapon, WeaponManager::GetUpgradeCost(weapon));
        WeaponManager::UpgradeWeapon(weapon);
    }
}

/// Every hero finishes so many trainings, beginning with the first that is open in his tree.
void TrainSkills(int levels) {
    for (auto* tree : Statics<Content>().All<HeroTree>())
        for (int i = 0; i < std::max(1, levels); ++i) {
            auto& trainings = tree->Data->Purchases;
            // Searched from the start each time, because a finished training may open others.
            auto next = std::ranges::find_if(tree->Data->Infos.entries, [&](auto& node) { return trainings.CanTrain(node.first); });
            // Nothing is left to train for this hero; the outer loop goes on with the next one.
            if (next == tree->Data->Infos.entries.end()) break;
            // Earns just what the training costs, so that the purchase doesn't draw on the
            // player's own food.
            GameBoxHelper::GetCurrency(Currency::Food)->Earn(tree->Data->GetFoodCost(next->first));
            // Completed at once, without the wait, and only if the purchase went through.
            if (trainings.Purchase(next->first)) trainings.OnPurchaseComplete(next->first);
        }
}

/// Chooses a hero, and unlocks him if need be.
void TakeHero(int number) {
    // Unlocked first, so that he is no longer locked when he becomes the current hero.
    if (auto hero = TheHero().heroes->GetValue()[number - 1]; hero->Locked()) hero->Unlock();
    TheHero().currentHero->SetValue(number - 1);
}

void OpenChallenges(int difficulty) {
    for (auto& challenge : Challenges()) {
        // Opening difficulty 5 means having won 4, so one less is both stored and reported as a
        // win.
        challenge->Save->Set("HiggerWon", difficulty - 1);
        challenge->OnWinChallenge(difficulty - 1);
    }
}

void PlayChallenge(int number) {
    auto& challenge = Challenges()[number - 1];
    // ChangeDifficulty takes a step and not a target: from 3 to a maximum of 7, it is given 4.
    challenge->ChangeDifficulty(challenge->GetMaxDifficulty() - challenge->ChallengeDifficulty());
    TheProgression().startChallenge->Raise(challenge);
}

void FinishQuests(int amount) {
    // At least one round, even without a value. Each quest is collected before the next is
    // finished.
    for (int i = 0; i < std::max(1, amount); ++i) {
        QuestManager::ForceFinishCurrentQuest();
        QuestManager::CollectReward({});
    }
}

/// Prints for each of the next quests how much it asks for, and how much of that the player already has.
void ListQuests(int amount) {
    auto& manager = *QuestManager::Instance();
    auto& quests = manager.configuration->Quests;
    // CurrentQuest counts from 1. With quest 5 current and a value of 3, the indices run from 4 to
    // 6, printed as 5 to 7. The end is cut to the length of the list.
    std::size_t first = std::size_t(QuestManager::CurrentQuest()) - 1, end = std::min(quests.size(), first + std::size_t(std::max(1, amount)));
    for (std::size_t i = first; i < end; ++i) {
        double done = QuestGoals::Measure(manager, *quests[i]), wanted = QuestGoals::Target(manager, *quests[i]);
        std::printf("quest %zu: %s: %.0f of %.0f\n", i + 1, QuestGoals::Describe(*quests[i]).c_str(), done, wanted);
    }
}

void ClimbPass(int levels) {
    auto& pass = *Statics<Content>().Find<SurvivorPassManager>("SurvivorPass");
    // Levels can't be earned before the pass has begun, so the command says what opens it and
    // leaves.
    if (!pass.Initialized()) {
        std::puts("climb_pass: the pass opens with the first gift of \"Patience pays\"");
        return;
    }
    // Reports 1000 for each kind of requirement, to bring the missions to their end.
    for (auto& [name, requirement] : EnumNames<SP_MissionRequirement>()) pass.missionsTracker->Tracker(SP_MissionRequirement(requirement), 1000);
    // One level's points at a time, asking each time how many that takes.
    for (int i = 0; i < levels; ++i) pass.EarnPoints(float(pass.PassPointsPerLevel()));
}

Choices ProductNames() { return NamesOf(TheStore().purchases->StoreItems); }
void Buy(int number) { TheStore().purchases->Buy(TheStore().purchases->StoreItems[number - 1]->ProductId); }

/// Makes the compensation service owe the player ingots, and has the game ask it again.
void OweIngots(int amount) {
    auto& compensations = *Statics<Content>().Find<KV_CompensationManager>("Compensations");
    // The time makes the id differ between calls at different moments, so a later command owes
    // something new.
    std::string id = fmt::format("command-{}", Time::Unscaled());
    Statics<CompensationServer>().Owe(
        {id, "Sorry!", "Something went wrong, and this is to make up for it.", {{"Currency", "Ingot", double(amount)}}});
    // Resets the session before asking again, so that an earlier answer in it doesn't stand in the
    // way.
    compensations.ResetSession();
    compensations.CheckAndPopulateRewardsAsync(KV_IDGenerator::KV_ID());
}

void ListCommands(int) {
    for (auto& [name, about] : AllCommands::GetAll()) std::printf("%-22s %s\n", name.c_str(), about.c_str());
}

// The order here is the order of "help". Each name must be unique, since the search takes the
// first match. A function gets 0 if no value was written, so it has to cope with that unless its
// row has choices.
const KnownCommand commands[] = {
    {"help", "Print all commands", ListCommands},
    {"add_money", "Add money +value", Add<Currency::Money>},
    {"add_ingots", "Add ingots +value", Add<Currency::Ingot>},
    {"add_coupons", "Add coupons +value", Add<Currency::Coupon>},
    {"add_food", "Add food +value", Add<Currency::Food>},
    {"add_material", "Add building material +value", Add<Currency::Material>},
    {"add_lab", "Add lab supplies +value", Add<Currency::Lab>},
    {"add_radio", "Add radio parts +value", Add<Currency::Radio>},
    {"drop_all", "Value of every currency falls, and three supplies", DropAll},
    {"drop_crate", "The next level has a crate", [](int) { if (auto* crates = TheWorld().Find<CrateManager>()) crates->MakeDue(); }},
    {"buy", "The product of that name is ordered, and paid", Buy, ProductNames},
    {"owe_ingots", "A compensation of value ingots waits for the next break", OweIngots},
    {"ask_for_stars", "Ask for stars, whatever the level", [](int) { if (auto* rating = TheWorld().Find<RateManager>()) rating->Open(); }},
    {"recruit", "Recruit allies +value", Recruit},
    {"take_ally", "The ally of that name joins the formation", TakeAlly, AllyNames},
    {"meet_enemy", "Some enemies of that name come", MeetEnemy, EnemyNames},
    {"fill_formation", "Fill the formation with allies of tier value", FillFormation},
    {"give_perks", "Give value cards of every perk", GivePerks},
    {"fire_perk", "Fire the perk of that name", FirePerk, PerkNames},
    {"rest_perks", "No perk works by itself any more", [](int) { ThePerks().SetAutoOn(false); }},
    {"take_weapon", "The hero takes the weapon of that name", TakeWeapon, WeaponNames},
    {"improve_weapon", "The weapon in the hero's hand reaches level value", ImproveWeapon},
    {"take_hero", "The hero of that name leads", TakeHero, HeroNames},
    {"train_skills", "Each hero finishes value trainings", TrainSkills},
    {"open_challenges", "The challenges are open up to difficulty value", OpenChallenges},
    {"play_challenge", "Play the challenge of that name, as hard as it is open", PlayChallenge, ChallengeNames},
    {"play_train", "Board the train, whatever was played today", [](int) {
        // Raises the event that starts the side game directly, without asking how often it was
        // played.
        auto& content = Statics<Content>();
        content.Find<MG_MiniGameEvent>("EnterMinigame")->Raise(content.Find<MG_MiniGameData>("TrainGame"));
    }},
    {"raise_stats", "Raise attack and health +value", [](int times) {
        // A value of 0 or below raises nothing.
        for (int i = 0; i < times; ++i) {
            UpgradeManager::ForceUpgrade(UpgradeType::Attack);
            UpgradeManager::ForceUpgrade(UpgradeType::Health);
        }
    }},
    {"grow_camp", "The camp opens, all in it has level value and works", CampCommands::Grow},
    {"camp_level", "The camp reaches level value", CampCommands::SetCampLevel},
    {"fill_storages", "Fill the camp's storages", CampCommands::FillStorages},
    {"open_building", "Open the panel of the building of that name", CampCommands::Open, BuildingNames},
    {"camp_workers", "Who works in the building of that name", CampCommands::OpenWorkers, BuildingNames},
    {"begin_buildings", "Whatever can be built or upgraded begins", CampCommands::BeginWaits},
    {"finish_buildings", "Whatever is being built is done", CampCommands::FinishWaits},
    {"open_map", "The expeditions' map opens, and allies come as to a camp of level value", CampCommands::OpenMap},
    {"send_expeditions", "Up to value expeditions leave", CampCommands::SendExpeditions},
    {"complete_expedition", "Complete expedition +index", CampCommands::CompleteExpedition, CampCommands::GetCities},
    {"finish_expeditions", "Whoever is away on an expedition is back", CampCommands::FinishExpeditions},
    {"finish_quests", "Finish value quests, and collect them", FinishQuests},
    {"list_quests", "Print what the next value quests ask for, and what the player has", ListQuests},
    {"climb_pass", "The season pass rises by value levels, and its missions are done", ClimbPass},
    {"previous_quest", "Back to the previous quest", [](int) { QuestManager::ForcePreviousQuest(); }},
    {"skip_tutorials", "Nobody explains anything in this run", SkipTutorials},
    {"clear_rewards_counter", "Clear used rewards count", [](int) { Statics<Content>().Find<KV_SaveGroup>("VideoSave")->DeleteKey("Useds"); }},
    {"clear_all_allies", "Remove all allies", ClearAllAllies},
    {"clear_ranged_allies", "Remove all ranged allies", ClearAllies<AllyType::Ranged>},
    {"clear_melee_allies", "Remove all melee allies", ClearAllies<AllyType::Melee>},
    {"win", "The level or challenge is won", [](int) { if (TheRun().IsPlaying()) TheBattle().completeChallenge->Raise(); }},
    {"load_level", "Request load level", [](int level) { Levels().LoadLevel(level); }},
    {"next_level", "Request next level", [](int) { Levels().LoadNextLevel(); }},
    {"previous_level", "Request previous level", [](int) { Levels().LoadPreviousLevel(); }},
};
}  // namespace

// Copies names and descriptions into strings, so callers need not know the table's own type.
std::vector<AllCommands::Command> AllCommands::GetAll() {
    std::vector<Command> all;
    for (auto& command : commands) all.push_back({std::string(command.name), std::string(command.about)});
    return all;
}

/// Reads a command's value: a number, or the name of a choice. The console window has no letters, so there a number means its
/// place.
static int ReadValue(const KnownCommand& command, const std::string& word) {
    // An empty word passes this test, too, and atoi makes 0 of it: that is how a missing value
    // becomes 0. "-5" is a number as well.
    if (std::ranges::all_of(word, [](char letter) { return (letter >= '0' && letter <= '9') || letter == '-'; })) return std::atoi(word.c_str());
    if (!command.choices) throw std::runtime_error(fmt::format("{} takes a number, not \"{}\"", command.name, word));
    // The names are gathered when the command is given, as some lists come from the game's present
    // state.
    Choices names = command.choices();
    auto meant = std::ranges::find(names, word);
    if (meant == names.end()) throw std::runtime_error(fmt::format("{} knows no \"{}\"{}", command.name, word, DidYouMean(word, names)));
    // The third name gives 3; the commands subtract the 1 again.
    return int(meant - names.begin()) + 1;
}

void AllCommands::Run(const std::string& text) {
    std::istringstream words(text);
    std::string name, value;
    // Splits at spaces, so a value is one word, and anything after it is ignored.
    words >> name >> value;
    auto wanted = std::ranges::find(commands, name, &KnownCommand::name);
    if (wanted == std::end(commands)) {
        Choices names;
        for (auto& command : commands) names.emplace_back(command.name);
        std::string meant = DidYouMean(name, names);
        // Suggests a similar name if there is one, and lists all of them otherwise.
        throw std::runtime_error(fmt::format("there is no command \"{}\"{}", name, meant.empty() ? fmt::format(", but {}", fmt::join(names, ", ")) : meant));
    }
    int number = ReadValue(*wanted, value);
    // Protects the commands that index a list with `number - 1`. A number outside the list, or the
    // 0 of a missing value, runs nothing and reports nothing.
    if (!wanted->choices || (number >= 1 && number <= int(wanted->choices().size()))) wanted->run(number);
}

void AllCommands::PerformAction() { ConsoleWindow::Open(); }

void AllCommands::StartGestureDetection(Vector2 start) {
    stopDetecting = false;
    startPosition = start;
    isDetectingGesture = true;
}

void AllCommands::ContinueGestureDetection(Vector2 current) {
    if (!isDetectingGesture || stopDetecting) return;
    // Drifting more than 200 up or down from the last turning point spoils the gesture until a
    // finger is put down anew.
    stopDetecting = std::abs(current.y - startPosition.y) > 200;
    float moved = current.x - startPosition.x;
    // `isLeft` tells that the last stroke went left, so the next has to go right. After a start at
    // x = 300 with isLeft false, the stroke counts when the finger reaches 200.
    if (stopDetecting || (isLeft ? moved : -moved) < 100) return;
    // The next stroke is measured from where this one was counted, not from its farthest point:
    // counted at 200, the way back needs 300, even if the finger went on to 150.
    startPosition = current;
    isLeft = !isLeft;
    if (++strokes < 10) return;
    // Reset before the window opens, so that further movement of the same finger counts for
    // nothing.
    ResetGestureDetection();
    PerformAction();
}

// `isLeft` keeps its value. Ten strokes are an even number, so after a full gesture it is as it
// was at the beginning.
void AllCommands::ResetGestureDetection() {
    isDetectingGesture = false;
    strokes = 0;
    startPosition = Vector2(0);
}

void AllCommands::OnFrame() {
    if (Input::GetTouches().empty()) return;
    // Other fingers are ignored.
    const Touch& finger = Input::GetTouches()[0];
    // A resting finger changes nothing, so he may pause between strokes. Any phase other than
    // these three ends the gesture, and the strokes are counted from 0 again.
    if (finger.phase == TouchPhase::Began) StartGestureDetection(finger.position);
    else if (finger.phase == TouchPhase::Moved) ContinueGestureDetection(finger.position);
    else if (finger.phase != TouchPhase::Stationary) ResetGestureDetection();
}
