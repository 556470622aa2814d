/*
 * Gathers from all buildings on a tap, and keeps the dot and the colour in step with whether there
 * is anything to gather. CheckButton runs at the start, on both gathering events, and at an
 * interval in between.
 */
#include "game/camp/screens/growth/UIGatherAll.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIGatherAll);

void UIGatherAll::OnFirstFrame() {
    gatherAll->SetupOnClick([this] { OnClickGatherAll(); });
    openGatherScreen->Register(this, &UIGatherAll::CheckButton);
    CampSectionManager::Instance()->OnGatherResources.Register(this, &UIGatherAll::CheckButton);
    CheckButton();
}

void UIGatherAll::OnFrame() {
    if (cont.IsDue()) CheckButton();
}

void UIGatherAll::CheckButton() {
    cont.Restart();
    bool hasResource = CampSectionManager::Instance()->HasResourceToGather();
    alert->SetActive(hasResource);
    gatherAll->SetButtonColor(hasResource ? KV_SkeletalButton::ButtonColor::Yellow : KV_SkeletalButton::ButtonColor::Grey);
}

void UIGatherAll::OnClickGatherAll() {
    auto camp = CampSectionManager::Instance();
    // A grey button still takes the tap, and answers with a warning.
    if (!camp->HasResourceToGather()) return UIWarnings::ShowWarn(nothingLocalized.Get());
    // Set before gathering, so that a level reached through it finds the flag and UICampLevelUp
    // waits.
    TheCamp().gatherScreenOpened->SetValue(true);
    GatherScreenData gathered;
    camp->GatherResources(gathered.Resources, gathered.Exp);
    // Raised after gathering, so that its listeners, this button among them, see the buildings as
    // it left them.
    openGatherScreen->Raise(gathered);
    KV_AudioHelper::Play(gatherAllSfx);
}
