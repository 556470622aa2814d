// The part of ExpeditionManager that draws new expeditions. No two of the five lead to the same city or have the same danger.
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "game/allies/data/AllyData.h"
#include "game/core/time/Period.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/data/ExpeditionVariable.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/save/KV_SaveGroup.h"

// A saved number without a named enum value counts as nonexistent. Draw also relies on this to
// find where the list of places ends.
static bool Exists(auto value) { return !EnumName(value).empty(); }

void ExpeditionManager::Occupied::Add(const Expedition& expedition) {
    if (Exists(expedition.Place)) AddOnce(places, expedition.Place);
    if (Exists(expedition.Rank)) AddOnce(ranks, expedition.Rank);
}

ExpeditionManager::Occupied ExpeditionManager::GetOccupied() const {
    // Hidden expeditions are missing from activeExpeditions, so their places and ranks have to
    // come from quarantined; otherwise a new offer could clash with a team that is still away.
    Occupied occupied = quarantined;
    for (auto& expedition : activeExpeditions) occupied.Add(*expedition);
    return occupied;
}

ExpeditionManager::Content ExpeditionManager::GetContent(ExpeditionRank rank) const {
    auto content = expeditions.Get(rank);
    if (!content || content->Rank != rank) return {};
    return {content->GetValidRequirements(), content->GetValidRewards()};
}

bool ExpeditionManager::IsValidSavedExpedition(const Expedition& expedition) const {
    Content content = GetContent(expedition.Rank);
    return Exists(expedition.Place) && content && Contains(content.requirements, expedition.Requirement) && Contains(content.rewards, expedition.Reward);
}

/// Repairs an expedition that is away and whose journey or reward no longer exists in content: it gets the most similar ones, so
/// that the team can come back.
void ExpeditionManager::Mend(Expedition& expedition) const {
    Content content = GetContent(expedition.Rank);
    // A team at home needs no repair, since LoadSlot deletes its invalid expedition. Without
    // content for the rank there is nothing to choose from, and LoadSlot hides the expedition
    // instead.
    if (!expedition.InExpedition || !content) return;
    // Keeps a valid index and otherwise takes the one with the smallest difference, the first of
    // them on a tie. The valid list can't be empty here, because an empty Content has already
    // returned.
    auto settle = [](int& index, const std::vector<int>& valid, auto differs) {
        if (!Contains(valid, index)) index = *std::ranges::min_element(valid, {}, differs);
    };
    auto& allies = expeditions.Get(expedition.Rank)->AlliesRequired;
    settle(expedition.Requirement, content.requirements, [&](int i) { return std::abs(allies[i] - int(expedition.IndexAllies.size())); });
    // Reward indices are compared by distance: if 7 is gone and 0, 3 and 5 are valid, 5 is taken.
    // Subtracting as double can't overflow, whatever number was saved.
    settle(expedition.Reward, content.rewards, [&, wanted = expedition.Reward](int i) { return std::abs(double(i) - wanted); });
}

/// Loads an expedition. An invalid one is deleted and later replaced, but if its team is away, it keeps its save and its slot.
void ExpeditionManager::LoadSlot(int slot) {
    std::string key = fmt::format("Expedition{}", slot + 1);
    auto expedition = expeditionSave->Get(key, std::make_shared<Expedition>());
    if (!expedition) expedition = std::make_shared<Expedition>();
    Mend(*expedition);
    Occupied others;
    for (auto& other : activeExpeditions) others.Add(*other);
    // Only slots loaded before this one are compared, so of two saved expeditions with the same
    // city or rank the one loaded first stays.
    if (!IsValidSavedExpedition(*expedition) || Contains(others.places, expedition->Place) || Contains(others.ranks, expedition->Rank)) {
        // With the key gone, IsSaved is false for this slot and FillEmptySlots draws a new
        // expedition for it.
        if (!expedition->InExpedition) return expeditionSave->DeleteKey(key);
        quarantined.Add(*expedition);
        Fail("Invalid or duplicate saved expedition hidden; original save retained.");
        return;
    }
    expedition->Attach(expeditionSave, slot);
    TakeIn(expedition);
    activeExpeditions.push_back(expedition);
}

// Asks the save instead of activeExpeditions, so that the slot of a hidden expedition counts as
// filled and its save isn't overwritten.
bool ExpeditionManager::IsSaved(int slot) const { return expeditionSave->HasKey(fmt::format("Expedition{}", slot + 1)); }

// ---- drawing

Period ExpeditionManager::GetDay() const { return {*expeditionSave, "LastExpeditionDay", Day::Own}; }

/// Draws what is missing. Called on the first frame, since only then it is known which danger a quest asks for.
void ExpeditionManager::OfferNewOnes() {
    bool isNew = activeExpeditions.empty() && quarantined.ranks.empty() && quarantined.places.empty();
    bool isFull = isNew && InExpeditionTutorial() ? CreateTutorialExpeditions() : FillEmptySlots();
    // Replace exchanges entries of activeExpeditions, so the loop walks a copy.
    for (auto& expedition : Records(activeExpeditions)) if (expedition->Collected) Replace(expedition);
    if (isFull && !InExpeditionTutorial() && GetDay().IsOver()) ReplaceAllOfYesterday();
}

std::optional<ExpeditionRank> ExpeditionManager::DrawRank(const Occupied& occupied) const {
    std::vector<ExpeditionRank> ranks;
    for (int number = 1; number <= 7; ++number)
        if (auto rank = ExpeditionRank(number); !Contains(occupied.ranks, rank) && GetContent(rank)) ranks.push_back(rank);
    if (ExpeditionRank asked = TheExpeditions().askedRank->GetValue(); Contains(ranks, asked)) return asked;
    if (ranks.empty()) return std::nullopt;
    return Random::Pick(ranks);
}

// Changes neither the active expeditions nor occupied. Whoever draws several must add each result
// to occupied before the next call. Returns null if no city or rank is left.
Saved<Expedition> ExpeditionManager::Draw(int slot, const Occupied& occupied) {
    std::vector<ExpeditionPlace> places;
    // Stops at the first number without a name, so the values of ExpeditionPlace must start at 0
    // and have no gaps.
    for (int place = 0; Exists(ExpeditionPlace(place)); ++place)
        if (!Contains(occupied.places, ExpeditionPlace(place))) places.push_back(ExpeditionPlace(place));
    if (places.empty()) {
        Fail("No expedition places available.");
        return nullptr;
    }
    auto rank = DrawRank(occupied);
    if (!rank) {
        Fail("No valid expedition ranks/content available.");
        return nullptr;
    }
    Content content = GetContent(*rank);
    ExpeditionPlace place = Random::Pick(places);
    int requirement = Random::Pick(content.requirements);
    return Make(slot, place, *rank, requirement, Random::Pick(content.rewards));
}

Saved<Expedition> ExpeditionManager::Make(int slot, ExpeditionPlace place, ExpeditionRank rank, int requirement, int reward) const {
    auto expedition = std::make_shared<Expedition>();
    expedition->Place = place;
    expedition->Rank = rank;
    expedition->Requirement = requirement;
    expedition->Reward = reward;
    expedition->Attach(expeditionSave, slot);
    return expedition;
}

bool ExpeditionManager::CreateTutorialExpeditions() {
    if (tutorialExpeditions.empty() || tutorialExpeditions.size() > slots) return Fail("Invalid tutorial expedition catalog.");
    // Everything is made before anything is committed, so one bad entry in the catalog leaves no
    // half-finished set behind.
    Records made;
    Occupied occupied;
    for (auto& tutorial : tutorialExpeditions) {
        Content content = GetContent(tutorial.Rank);
        bool isTaken = Contains(occupied.places, tutorial.Place) || Contains(occupied.ranks, tutorial.Rank);
        if (!content || isTaken || (!tutorial.RandRequired && !Contains(content.requirements, tutorial.Required)))
            return Fail("Invalid tutorial expedition content.");
        int requirement = tutorial.RandRequired ? Random::Pick(content.requirements) : tutorial.Required;
        made.push_back(Make(int(made.size()), tutorial.Place, tutorial.Rank, requirement, Random::Pick(content.rewards)));
        occupied.Add(*made.back());
    }
    Commit(made);
    return true;
}

bool ExpeditionManager::FillEmptySlots() {
    Records made;
    Occupied occupied = GetOccupied();
    for (int slot = 0; slot < slots; ++slot) {
        if (IsSaved(slot)) continue;
        auto expedition = Draw(slot, occupied);
        if (!expedition) return false;
        occupied.Add(*expedition);
        made.push_back(expedition);
    }
    Commit(made);
    return true;
}

void ExpeditionManager::Commit(const Records& made) {
    if (made.empty()) return;
    for (auto& expedition : made) {
        TakeIn(expedition);
        activeExpeditions.push_back(expedition);
        expedition->Save(false);
    }
    // New ones are appended at the end: loaded slots 0, 1, 3 plus new 2 and 4 would otherwise stay
    // in that order. A hidden slot has no entry, so a position in the list can differ from the
    // slot.
    std::ranges::sort(activeExpeditions, {}, [](auto& expedition) { return expedition->Index; });
    expeditionSave->SaveData();
}

// ---- replacing. The new expedition leads to another city, but may have the same danger

void ExpeditionManager::Replace(const Saved<Expedition>& old) {
    Occupied occupied = GetOccupied();
    // Occupied still includes the old expedition. Its city stays barred, but its rank is released,
    // unless a hidden expedition holds the same one.
    if (!Contains(quarantined.ranks, old->Rank)) std::erase(occupied.ranks, old->Rank);
    if (auto expedition = Draw(old->Index, occupied)) Commit(Replacements{{old, expedition}});
}

// Ranks are released one at a time: with ranks 1 to 5 in slots 0 to 4 and content for all seven,
// the first replacement can get 1, 6 or 7; if it gets 6, the next can get 1, 2 or 7. Old cities
// are never released, so five replacements need five cities beyond those in use.
void ExpeditionManager::ReplaceAllOfYesterday() {
    Replacements replacements;
    Occupied occupied = GetOccupied();
    for (auto& old : activeExpeditions) {
        if (old->State() != ExpeditionState::Available && !old->Collected) continue;
        if (!Contains(quarantined.ranks, old->Rank)) std::erase(occupied.ranks, old->Rank);
        auto expedition = Draw(old->Index, occupied);
        // Nothing has changed yet: all old offers stay, and since the day wasn't begun, the
        // exchange can be tried again.
        if (!expedition) return;
        occupied.Add(*expedition);
        replacements.emplace_back(old, expedition);
    }
    // Begun before Commit, whose SaveData then writes the new day together with the new offers,
    // even if there was nothing to replace.
    GetDay().Begin();
    Commit(replacements);
}

void ExpeditionManager::Commit(const Replacements& replacements) {
    for (auto& [old, expedition] : replacements) {
        std::ranges::replace(activeExpeditions, old, expedition);
        // Old and new share a slot, so the old one is cleared before the new one is saved. Clear
        // must leave Place alone, because the event below still reads it.
        old->Clear();
        TakeIn(expedition);
        expedition->Save(false);
    }
    expeditionSave->SaveData();
    for (auto& [old, expedition] : replacements) onChangeSkill.Raise(old->Place, expedition);
}

/// Logs a warning, but not the same one twice in a row. Always returns false.
bool ExpeditionManager::Fail(const std::string& message) {
    // The sequence A, A, B, A logs A, B and A, because only the last message is remembered.
    if (std::exchange(reportedCreationError, message) != message) Log::Warning("[ExpeditionManager] {}", message);
    return false;
}
