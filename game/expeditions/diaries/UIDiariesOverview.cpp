#include "game/expeditions/diaries/UIDiariesOverview.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/expeditions/diaries/UIDirariesExpedition.h"
#include "game/expeditions/diaries/UIDirariesExpeditionHistoric.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include <ranges>

REGISTER(UIDiariesOverview);

/// One may be unpacked from here.
void UIDiariesOverview::OnFirstFrame() {
    if (!ExpeditionManager::HasInstance()) return;
    ExpeditionManager::Instance()->onStartExpedition.Register(this, &UIDiariesOverview::UpdateVisual);
    ExpeditionManager::Instance()->onChangeSkill.Register(this, &UIDiariesOverview::UpdateVisual);
}

void UIDiariesOverview::UpdateVisual() {
    if (!ExpeditionManager::HasInstance()) return;
    bool isAnyOut = UpdateSlots(), isAnyBack = UpdatePast();
    outThere->SetActive(isAnyOut);
    before->SetActive(isAnyBack);
    blank->SetActive(!isAnyOut && !isAnyBack);
}

/// What nobody has left for is no journey yet.
bool UIDiariesOverview::UpdateSlots() {
    bool isAnyOut = false;
    for (auto& slot : slots) {
        auto expedition = ExpeditionManager::Instance()->GetExpedition(slot->expeditionIndex);
        bool isOut = expedition && expedition->State() != ExpeditionState::Available;
        slot->GetObject().SetActive(isOut);
        isAnyOut |= isOut;
    }
    return isAnyOut;
}

bool UIDiariesOverview::UpdatePast() {
    auto& past = ExpeditionManager::Instance()->History.ExpeditionCompletedHistorics;
    while (expeditions.size() < past.size()) expeditions.push_back(templateExpedition->Instantiate(content.Get()).Get<UIDirariesExpeditionHistoric>());
    std::size_t entry = 0;
    for (auto& expedition : past | std::views::reverse) expeditions[entry++]->Setup(expedition);
    return entry > 0;
}
