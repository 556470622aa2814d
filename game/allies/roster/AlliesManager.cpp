#include "game/allies/roster/AlliesManager.h"
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AllyDamageCalculation.h"
#include "game/allies/roster/BenchManager.h"
#include "game/allies/roster/DropAllies.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/hero/weapons/WeaponData.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(AlliesManager);
REGISTER_AS(SharedEvent<DropAllies>, DropAlliesEvent);

void AlliesManager::FindMistakes(Mistakes& mistakes) const {
    Statics<Content>().FindLeftOut<AllyData>(allies, "allies", mistakes);
    std::vector<Ref<WeaponData>> weapons;
    LookInto(Statics<Content>().Find<Template>("AllyWeapons"), [&](SceneObject& all) { for (auto* one : all.GetAllInChildren<WeaponController>(true)) weapons.push_back(one->data); });
    for (auto& kind : allies)
        if (kind && kind->Weapon && !Contains(weapons, kind->Weapon))
            mistakes.Add("allies", fmt::format("\"@{}\" has no weapon in his hand: AllyWeapons needs {{\"use\": \"Weapon\", \"data\": \"@{}\"}}", kind->name, kind->Weapon->name));
}

// ---- what was saved

void AlliesManager::Initialize() {
    LoadAllies();
    TheAllies().amountAlliesObtained->SetValue(AmountRecruited());
    currentSort = alliesSave->Get("CurrentSort", SortType::None);
    ladder.Load(*alliesSave);
    if (recruitsTutorial) recruitsTutorial->SetValue(AmountGachaOpened() == 0);
    alliesDesignEvents.Begin(*this);
    initialized = true;
    OnInitialize.Raise();
}

/// A save may be damaged, or come from a later version. Whoever makes sense stays; one message tells of the others.
void AlliesManager::LoadAllies() {
    SavedAllies placed = alliesSave->Get<SavedAllies>("AlliesSlot"), waiting = alliesSave->Get<SavedAllies>("Allies");
    alliesStorage.clear(), alliesSlot.clear(), strangers.clear();
    int mended = 0;
    auto take = [&](const SavedAlly& ally, bool isPlaced) {
        if (!ally) return void(++mended);
        bool isStranger = ally->IndexAlly < 0 || ally->IndexAlly >= int(allies.size());
        auto& others = isStranger ? strangers : alliesSlot;
        auto twin = ally->InSlot() ? std::ranges::find(others, ally->SlotIndex, &AllySave::SlotIndex) : others.end();
        bool isTaken = twin != others.end();
        if (!isPlaced && isTaken && (*twin)->IndexAlly == ally->IndexAlly && (*twin)->Tier == ally->Tier) return void(++mended);
        if (isStranger) return strangers.push_back(ally);
        int tier = std::clamp(ally->Tier, 1, 100), slot = isPlaced && !isTaken ? ally->SlotIndex : -1;
        mended += tier != ally->Tier || slot != ally->SlotIndex || isPlaced != (slot >= 0);
        ally->Tier = tier, ally->SlotIndex = std::max(slot, -1);
        (slot >= 0 ? alliesSlot : alliesStorage).push_back(ally);
    };
    for (auto& ally : placed) take(ally, true);
    for (auto& ally : waiting) take(ally, false);
    for (auto& ally : strangers) mended += ally->InSlot(), ally->SlotIndex = -1;  // they are saved with the bench
    if (mended || !strangers.empty())
        Log::Warning("[{}] Of the saved allies {} made no sense and were put right, and {} of unknown kinds are left alone", name, mended, strangers.size());
    if (mended) SaveBench(), SaveFormation();

    SavedAllies all = alliesStorage;
    all.insert(all.end(), alliesSlot.begin(), alliesSlot.end());
    collection->Load(all);
}

void AlliesManager::SaveBench() {
    SavedAllies all = alliesStorage;
    all.insert(all.end(), strangers.begin(), strangers.end());
    alliesSave->Set("Allies", all);
}
void AlliesManager::SaveFormation() { alliesSave->Set("AlliesSlot", alliesSlot); }

// ---- questions

bool AlliesManager::Has(const SavedAlly& ally) const { return ally && (Contains(alliesStorage, ally) || Contains(alliesSlot, ally)); }
int AlliesManager::FreeSlotsAmount() const { return bench->AmountSlots() - int(alliesStorage.size()); }
int AlliesManager::AmountRows() const { return bench->AmountRows(); }
int AlliesManager::AmountRecruited() const { return alliesSave->Get("Recruits", 0); }
int AlliesManager::AmountMerges() const { return alliesSave->Get("Merges", 0); }
float AlliesManager::GetTierIncrement(AllyRarity rarity) const {
    const float* increment = tierIncrements.Find(rarity);
    return increment ? *increment : 0;
}

int AlliesManager::GetIndexAlly(const Ref<AllyData>& kind) const {
    auto found = std::ranges::find(allies, kind);
    return found == allies.end() ? -1 : int(found - allies.begin());
}

std::vector<int> AlliesManager::GetIndexsAlliesByRarity(AllyRarity rarity) const {
    std::vector<int> kinds;
    for (std::size_t i = 0; i < allies.size(); ++i)
        if (allies[i]->Rarity == rarity) kinds.push_back(int(i));
    return kinds;
}

SavedAlly AlliesManager::GetHigherAllyTier(int kind) const {
    SavedAlly best;
    for (auto* list : {&alliesStorage, &alliesSlot})
        for (auto& ally : *list)
            if (ally->IndexAlly == kind && (!best || ally->Tier > best->Tier)) best = ally;
    return best;
}
