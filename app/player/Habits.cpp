#include "app/player/Habits.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/ui/BackKey.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/boosts/UIPopupBoosts.h"
#include "game/level/BattleBoard.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"
#include "game/tutorial/manager/SubTutorialManager.h"
#include "game/ui/tabs/TabButton.h"
#include "game/ui/tabs/TabData.h"
#include <algorithm>

namespace {
using enum QuestType;

struct Thing {
    std::string_view name;
    std::vector<std::string_view> places;  // scenes and objects: what lies in or below them belongs to it
    std::vector<QuestType> quests;         // that can't be done without it
};
const std::vector<Thing> things = {
    {"health", {"BuyHealth"}, {Upgrade}},
    {"income", {"BuyIncome"}, {Upgrade}},
    {"weapons", {"TabWeapons", "WeaponsTab", "WeaponCrates", "SupplyPopup/Another"}, {Weapon, UpgradeRarityWeapons}},
    {"allies", {"TabAllies", "TabBar/Allies"}, {Ally, Recruit}},
    {"perks", {"TabPerks", "PerksTab", "PerkRow", "PerkCratesForSale", "CratePopup/Another"}, {OpenCrate, UpgradePerks}},
    {"training", {"TabTraining", "TrainingTab"}, {HeroTraining}},
    {"camp", {"SurvivorCamp", "TabBar/Camp"}, {CampLevel, UpgradeBuilding}},
};
}  // namespace

std::vector<std::string_view> Habits::GetThings() {
    std::vector<std::string_view> names;
    for (auto& thing : things) names.push_back(thing.name);
    return names;
}

/// Each step of the place is that object or one above it, the last step first.
static bool LiesIn(const SceneObject& object, std::string_view place) {
    std::size_t slash = place.rfind('/');
    std::string_view last = place.substr(slash + 1);  // all of it without a slash
    for (const SceneObject* one = &object; one; one = one->GetParent()) {
        if (one->name == last) return slash == place.npos || (one->GetParent() && LiesIn(*one->GetParent(), place.substr(0, slash)));
        if (!one->GetParent() && one->GetScene()->name == place) return true;
    }
    return false;
}

/// Ways out: wherever something else has led him, he gets back to the road.
static bool LeadsOut(const SceneObject& object) {
    auto* tab = object.Get<TabButton>();
    return object.name == "BackToBattle" || BackKey::IsOn(object) || (tab && tab->tabData->IsOpen());
}

static const Thing* FindThing(std::string_view name) {
    auto thing = std::ranges::find(things, name, &Thing::name);
    return thing == things.end() ? nullptr : &*thing;
}

/// They would hold him until he does it all the same.
static void LeaveLessons() {
    Statics<Content>().Find<SharedVoidEvent>("PauseTutorial")->Raise();
    for (auto* lesson : TheWorld().FindAll<SubTutorialManager>()) TheWorld().Destroy(lesson->GetObject());
}

void Habits::PassQuests() const {
    auto* thing = FindThing(without);
    if (!thing || !QuestManager::Initialized()) return;
    if (TheBattle().inTutorial->GetValue()) LeaveLessons();
    auto quest = QuestManager::CurrentQuestData();
    if (quest && std::ranges::count(thing->quests, quest->QuestType) && !QuestManager::IsCurrentDone()) QuestManager::ForceFinishCurrentQuest();
}

/// The boost that taps for the player: whoever never taps does without it, too.
static bool StartsTapping(const SceneObject& object) {
    auto* card = object.GetInParents<UIBoost>();
    return card && card->GetBoost() && card->GetBoost()->Type == BoostType::Autoclick;
}

bool Habits::Avoids(const SceneObject& object) const {
    if (taps == "never" && StartsTapping(object)) return true;
    auto* thing = FindThing(without);
    return thing && !LeadsOut(object) && std::ranges::any_of(thing->places, [&](auto place) { return LiesIn(object, place); });
}
