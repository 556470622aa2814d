/*
 * Creates one entry for each ExpeditionPlace on the first opening and afterwards only reorders
 * them. The order is renewed at each opening, and when a gift is collected while the popup is
 * open.
 */
#include "game/expeditions/diaries/UIPopupLocationsList.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/ScrollView.h"
#include "game/expeditions/diaries/UIDiariesLocation.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include <ranges>

REGISTER(UIPopupLocationsList);

void UIPopupLocationsList::OnStart() {
    if (ExpeditionManager::HasInstance()) ExpeditionManager::Instance()->onCollectRewardPlace.Register(this, [this] { if (IsOpen()) Sort(); });
}

void UIPopupLocationsList::OnOpen() {
    UIGenericWindow::OnOpen();
    // Later openings find the list full and skip this. The index in the list equals the place's
    // number, which Sort relies on.
    while (places.size() < EnumNames<ExpeditionPlace>().size()) {
        places.push_back(templateLocation->Instantiate(locations.Get()).Get<UIDiariesLocation>());
        places.back()->Setup(ExpeditionPlace(places.size() - 1));
    }
    Sort();
    scrollRect->ScrollToTop();
}

/// First the places with a gift, then those whose gift was taken, the latest first, and last those that were never visited.
void UIPopupLocationsList::Sort() {
    auto& history = ExpeditionManager::Instance()->History;
    int next = 0;
    // Each call takes the next position from the front, so places that are never put end up behind
    // the others.
    auto put = [&](ExpeditionPlace place) { if (std::size_t(place) < places.size()) places[std::size_t(place)]->GetObject().SetSiblingIndex(next++); };
    for (auto& [place, visits] : history.LocationsHistoric.entries) if (history.HasGift(place)) put(place);
    for (ExpeditionPlace place : history.CollectedLocationReward | std::views::reverse) put(place);
}
