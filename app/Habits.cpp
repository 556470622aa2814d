#include "app/Habits.h"
#include "engine/object/World.h"
#include "engine/ui/BackKey.h"
#include "game/ui/tabs/TabButton.h"
#include "game/ui/tabs/TabData.h"
#include <algorithm>

namespace {
struct Thing {
    std::string_view name;
    std::vector<std::string_view> places;  // scenes and objects: what lies in or below them belongs to it
};
const std::vector<Thing> things = {
    {"health", {"BuyHealth"}},
    {"income", {"BuyIncome"}},
    {"weapons", {"TabWeapons", "WeaponsTab", "WeaponCrates", "SupplyPopup/Another"}},
    {"allies", {"TabAllies", "TabBar/Allies"}},
    {"perks", {"TabPerks", "PerksTab", "PerkRow", "PerkCratesForSale", "CratePopup/Another"}},
    {"training", {"TabTraining", "TrainingTab"}},
    {"camp", {"SurvivorCamp", "TabBar/Camp"}},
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
    return object.name == "BackToBattle" || object.Get<BackKey>() || (tab && tab->tabData->IsOpen());
}

bool Habits::Avoids(const SceneObject& object) const {
    auto thing = std::ranges::find(things, without, &Thing::name);
    return thing != things.end() && !LeadsOut(object) && std::ranges::any_of(thing->places, [&](auto place) { return LiesIn(object, place); });
}
