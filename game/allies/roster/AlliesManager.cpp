#include "game/allies/roster/AlliesManager.h"
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/object/Contains.h"
#include "engine/shared/Hear.h"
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
#include "game/ui/alerts/KV_AlertManager.h"
#include <set>

REGISTER(AlliesManager);
REGISTER_AS(SharedEvent<DropAllies>, DropAlliesEvent);

void AlliesManager::FindMistakes(Mistakes& mistakes) const {
    Statics<Content>().FindLeftOut<AllyData>(allies, "allies", mistakes);
    ladder.FindMistakes(mistakes, "ranks");
    std::vector<Ref<WeaponData>> weapons;
    LookInto(Statics<Content>().Find<Template>("AllyWeapons"), [&](SceneObject& all) {
        for (auto* one : all.GetAllInChildren<WeaponController>(true)) weapons.push_back(one->data);
    });
    for (auto& kind : allies)
        if (kind && kind->Weapon && !Contains(weapons, kind->Weapon))
            mistakes.Add("allies", fmt::format("\"@{}\" has no weapon in his hand: AllyWeapons needs {{\"use\": \"Weapon\", \"data\": \"@{}\"}}",
                                               kind->name, kind->Weapon->name));
}

// ---- what was saved

void AlliesManager::Initialize() {
    LoadAllies();
    TheAllies().amountAlliesObtained->SetValue(AmountRecruited());
    currentSort = alliesSave->Get("CurrentSort", SortType::None);
    ladder.Load(*alliesSave);
    if (recruitsTutorial) recruitsTutorial->SetValue(AmountGachaOpened() == 0);
    Hear(TheAllies().bench->OnPurchaseInfiniteRows, true, this, &AlliesManager::GrowBench);  // the store sells these rows, too
    GrowBench();
    alliesDesignEvents.Begin(*this);
    KV_AlertManager::OnAsk().Register(this, &AlliesManager::CallPlayer);
    initialized = true;
    OnInitialize.Raise();
}

static std::tuple<int, int, int> GetSeat(const AllySave& ally) { return {ally.SlotIndex, ally.IndexAlly, ally.Tier}; }

static AlliesManager::SavedAllies Join(AlliesManager::SavedAllies allies, const AlliesManager::SavedAllies& others) {
    allies.insert(allies.end(), others.begin(), others.end());
    return allies;
}

/// The save may be damaged, or come from a later version. Repairs what it can, and reports the rest in one message.
void AlliesManager::LoadAllies() {
    SavedAllies placed = alliesSave->Get<SavedAllies>("AlliesSlot"), waiting = alliesSave->Get<SavedAllies>("Allies");
    for (auto* list : {&alliesStorage, &alliesSlot, &strangersOnBench, &strangersInSlots}) list->clear();
    std::set<std::tuple<int, int, int>> seats;  // an ally on the bench with one of these is one of the formation, saved twice
    for (auto& ally : placed)
        if (ally && ally->InSlot()) seats.insert(GetSeat(*ally));
    int mended = 0;
    auto take = [&](const SavedAlly& ally, bool isPlaced) {
        if (!ally || (!isPlaced && seats.contains(GetSeat(*ally)))) {
            ++mended;
            return;
        }
        if (!Knows(ally->IndexAlly)) return (isPlaced ? strangersInSlots : strangersOnBench).push_back(ally);
        bool isTaken = std::ranges::find(alliesSlot, ally->SlotIndex, &AllySave::SlotIndex) != alliesSlot.end();
        int tier = std::clamp(ally->Tier, 1, 100), slot = isPlaced && !isTaken ? std::max(ally->SlotIndex, -1) : -1;
        mended += tier != ally->Tier || slot != ally->SlotIndex || isPlaced != (slot >= 0);
        ally->Tier = tier;
        ally->SlotIndex = slot;
        (slot >= 0 ? alliesSlot : alliesStorage).push_back(ally);
    };
    for (auto& ally : placed) take(ally, true);
    for (auto& ally : waiting) take(ally, false);
    std::size_t unknown = strangersOnBench.size() + strangersInSlots.size();
    if (mended || unknown)
        Log::Warning("[{}] Of the saved allies {} made no sense and were put right, and {} of unknown kinds are left alone", name, mended, unknown);
    if (mended) SaveAllies();
    collection->Load(Join(Join(alliesStorage, alliesSlot), Join(strangersOnBench, strangersInSlots)));
}

AlliesManager::SavedAllies AlliesManager::GetAll() const { return Join(alliesSlot, alliesStorage); }
void AlliesManager::SaveBench() { alliesSave->Set("Allies", Join(alliesStorage, strangersOnBench)); }
void AlliesManager::SaveFormation() { alliesSave->Set("AlliesSlot", Join(alliesSlot, strangersInSlots)); }
void AlliesManager::SaveAllies() {
    SaveBench();
    SaveFormation();
}

void AlliesManager::GrowBench() { TheAllies().bench->EnsureEnoughRows(int(alliesStorage.size() + alliesSlot.size())); }

// ---- questions

bool AlliesManager::Has(const SavedAlly& ally) const { return ally && (Contains(alliesStorage, ally) || Contains(alliesSlot, ally)); }
int AlliesManager::FreeSlotsAmount() const { return TheAllies().bench->AmountSlots() - int(alliesStorage.size()); }
int AlliesManager::AmountRows() const { return TheAllies().bench->AmountRows(); }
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
