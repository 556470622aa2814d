/*
 * Fills the statistics page from the expedition history whenever it is enabled, provided there is
 * an ExpeditionManager. The totals are shown as they are stored, while the favourites are found by
 * comparing counts per leader, ally and place. The winning keys then serve as indexes into the
 * lists of heroes and allies and as the place to centre on the map.
 */
#include "game/expeditions/diaries/UIDiariesStatistics.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/data/ExpeditionMapPositions.h"
#include "game/expeditions/diaries/UIPopupLocationsList.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIDiariesStatistics);

// Needs an existing manager; OnEnable checks that before any of the updates run.
static const ExpeditionHistory& GetPast() { return ExpeditionManager::Instance()->History; }

void UIDiariesStatistics::OnCreate() {
    // The popup is reached through this component at the time of the press.
    buttonLocationList->SetupOnClick([this] { popupLocationsList->Open(); });
}

void UIDiariesStatistics::OnEnable() {
    if (!ExpeditionManager::HasInstance()) return;
    UpdateFound();
    UpdateFavourites();
    UpdateCompleteds();
}

void UIDiariesStatistics::UpdateFound() {
    auto& found = GetPast().ResourcesHistoric;
    auto show = [](Label& label, const LargeValue& amount) { label.SetText(KV_KiloFormat::FormatNumberNoCase(double(amount))); };
    show(*ingotsFound, found.Ingots);
    show(*foodFound, found.Food);
    show(*moneyFound, found.Money);
    show(*suppliesFound, found.Supplies);
    show(*materialsFound, found.Materials);
    show(*radiosFound, found.Radio);
}

/// The key with the highest count, and the count as text. Without any count it is "otherwise", which the panel noData covers.
/// Keys from "known" on are ignored: a save from a newer version of the game may have them.
template <class Key>
static std::pair<Key, std::string> GetFavourite(KV_Dictionary<Key, int> counts, Key otherwise, std::size_t known) {
    // Works on a copy, so the saved history keeps the entries erased here. A negative key becomes
    // a huge number in the cast and is dropped too.
    std::erase_if(counts.entries, [known](auto& entry) { return std::size_t(entry.first) >= known; });
    // GetKeyWithHigherValue reads the first entry, so an empty map must not reach it.
    Key best = counts.entries.empty() ? otherwise : UIDiariesStatistics::GetKeyWithHigherValue(counts);
    return {best, std::to_string(counts.Get(best))};
}

void UIDiariesStatistics::UpdateFavourites() {
    auto& history = GetPast();
    // The sizes passed here keep the indexing below within range. The fallbacks 0 and 5 are not
    // checked against them, so there must be at least one hero and six allies.
    auto [leader, led] = GetFavourite(history.LeaderHistoric, 0, TheHero().heroes->View().size());
    auto [ally, went] = GetFavourite(history.WorkersHistoric, 5, TheAllies().roster->allies.size());
    auto [place, visits] = GetFavourite(history.LocationsHistoric, ExpeditionPlace::Vancouver, EnumNames<ExpeditionPlace>().size());
    // One empty count is enough to cover all three favourites.
    noData->SetActive(history.LeaderHistoric.entries.empty() || history.WorkersHistoric.entries.empty() || history.LocationsHistoric.entries.empty());
    Ref<HeroData> hero = TheHero().heroes->View()[leader];
    auto& kind = TheAllies().roster->allies[ally];
    AllyFaces::Show(*leaderImage, hero->name, hero->RenderMenuData.Template);
    AllyFaces::Show(*allyImage, kind);
    // Moves the map the opposite way, so that the place lands in the middle: at a scale of 0.4, a
    // place at (100, 50) shifts the map to (-40, -20).
    placeMap->SetAnchoredPosition(-placeMapScale * TheExpeditions().mapPositions->GetPosition(place));
    leaderName->SetText(hero->Name.Get());
    allyName->SetText(kind->Name);
    placeName->SetText(GameBoxHelper::GetName(place));
    leaderCompleteds->SetText(led);
    allyCompleteds->SetText(went);
    placeCompleteds->SetText(visits);
}

void UIDiariesStatistics::UpdateCompleteds() {
    auto& history = GetPast();
    // Dangers are counted from 1 here: completeds[0] shows rank 1, completeds[1] rank 2.
    for (std::size_t i = 0; i < completeds.size(); ++i) completeds[i]->SetText(std::to_string(history.GetCompletedsByRank(ExpeditionRank(i + 1))));
    totalCompleted->SetText(std::to_string(history.GetTotal()));
    locationsCompleteds->SetText(std::to_string(history.GetPlacesSeen()));
}
