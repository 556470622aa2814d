#include "game/services/offerwall/OfferwallRoutes.h"
#include "game/services/offerwall/OfferwallRewards.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(KV_OW_ButtonClickEventsManager);
REGISTER(KV_OW_RequestToShowLobbyManager);
REGISTER(KV_OW_RequestViewOffersManager);

void KV_OW_ButtonClickEventsManager::RaiseEvent() { (OfferwallRewardReport::GetPendingIngots() > 0 ? OnReward : OnOpenLobby).Invoke(); }

void KV_OW_RequestToShowLobbyManager::Show_LobbyOrInstructions() {
    if (!OW_Show_LOBBY->GetValue()) return KV_OW_ShowWebViewOfferWall->Raise();
    if (!DoAllHold(conditions_openLobby)) return;
    if (OW_AlreadyOpened->GetValue()) return Canvas_Lobby->Open();
    OW_OpenedInstructionFromLobbyInfo->SetValue(true);
    Canvas_instructions->Open();
}

void KV_OW_RequestViewOffersManager::ShowOfferWallOrInstructions() {
    if (OW_AlreadyOpened->GetValue() || !OW_Show_INFO_FTUE->GetValue()) return KV_OW_ShowWebViewOfferWall->Raise();
    OW_OpenedInstructionFromLobbyInfo->SetValue(false);
    InstructionsOrigin->SetValue("Free Ingots Popup");
    Canvas_Instructions->Open();
}
