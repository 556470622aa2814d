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
    std::vector<std::string_view> places;  // scenes and objects that belong to it, with all that lies below them
    std::vector<QuestType> quests;         // the quests that can't be done without it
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

/// Whether an object lies in a place such as "TabBar/Allies": below an "Allies" that lies below a "TabBar". Or in a scene of that
/// name.
static bool LiesIn(const SceneObject& object, std::string_view place) {
    std::size_t slash = place.rfind('/');
    std::string_view last = place.substr(slash + 1);  // the whole place, if there is no slash
    for (const SceneObject* one = &object; one; one = one->GetParent()) {
        if (one->name == last) return slash == place.npos || (one->GetParent() && LiesIn(*one->GetParent(), place.substr(0, slash)));
        if (!one->GetParent() && one->GetScene()->name == place) return true;
    }
    return false;
}

/// Whether a button leads back to the battle: these are always allowed, wherever the player has got to.
static bool LeadsOut(const SceneObject& object) {
    auto* tab = object.Get<TabButton>();
    return object.name == "BackToBattle" || BackKey::IsOn(object) || (tab && tab->tabData->IsOpen());
}

static const Thing* FindThing(std::string_view name) {
    auto thing = std::ranges::find(things, name, &Thing::name);
    return thing == things.end() ? nullptr : &*thing;
}

/// Ends all tutorials: they would wait until the player uses what he has to leave out.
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

/// Whether the button starts the boost that taps for the player: with "--taps never" he doesn't use that either.
static bool StartsTapping(const SceneObject& object) {
    auto* card = object.GetInParents<UIBoost>();
    return card && card->GetBoost() && card->GetBoost()->Type == BoostType::Autoclick;
}

bool Habits::Avoids(const SceneObject& object) const {
    if (taps == "never" && StartsTapping(object)) return true;
    auto* thing = FindThing(without);
    return thing && !LeadsOut(object) && std::ranges::any_of(thing->places, [&](auto place) { return LiesIn(object, place); });
}
