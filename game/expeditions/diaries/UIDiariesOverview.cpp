/*
 * Fills the page from the ExpeditionManager, both when it is enabled and when a reward is
 * collected. The rows of past expeditions are kept between updates: new ones are made only when
 * the history has outgrown them, and all entries are written again.
 */
#include "game/expeditions/diaries/UIDiariesOverview.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/expeditions/diaries/UIDirariesExpedition.h"
#include "game/expeditions/diaries/UIDirariesExpeditionHistoric.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include <ranges>

REGISTER(UIDiariesOverview);

/// Updates the page when an expedition's reward is claimed, which can happen while the diaries are open.
void UIDiariesOverview::OnFirstFrame() {
    if (ExpeditionManager::HasInstance()) ExpeditionManager::Instance()->onCollectExpedition.Register(this, &UIDiariesOverview::UpdateVisual);
}

void UIDiariesOverview::UpdateVisual() {
    if (!ExpeditionManager::HasInstance()) return;
    // A slot is visible only while the manager has an expedition at its index.
    for (auto& slot : slots) slot->GetObject().SetActive(bool(ExpeditionManager::Instance()->GetExpedition(slot->expeditionIndex)));
    auto& past = ExpeditionManager::Instance()->History.ExpeditionCompletedHistorics;
    blank->SetActive(past.empty());
    while (expeditions.size() < past.size()) expeditions.push_back(templateExpedition->Instantiate(content.Get()).Get<UIDirariesExpeditionHistoric>());
    std::size_t entry = 0;
    // Newest first: of 3 past expeditions, row 0 shows past[2] and row 2 shows past[0].
    for (auto& expedition : past | std::views::reverse) expeditions[entry++]->Setup(expedition);
}
