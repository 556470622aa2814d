#include "game/services/offerwall/OfferwallRoutes.h"
#include "game/services/ServicesBoard.h"
#include "game/services/offerwall/OfferwallRewards.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(KV_OW_ButtonClickEventsManager);
REGISTER(KV_OW_RequestToShowLobbyManager);
REGISTER(KV_OW_RequestViewOffersManager);

void KV_OW_ButtonClickEventsManager::RaiseEvent() { (OfferwallRewardReport::GetPendingIngots() >= 1 ? OnReward : OnOpenLobby).Invoke(); }

void KV_OW_RequestToShowLobbyManager::Show_LobbyOrInstructions() {
    if (!offersShowLobby->GetValue()) return TheServices().openOfferwall->Raise();
    if (!DoAllHold(conditions_openLobby)) return;
    if (TheServices().offersOpenedOnce->GetValue()) return Canvas_Lobby->Open();
    TheServices().offersFromLobby->SetValue(true);
    Canvas_instructions->Open();
}

void KV_OW_RequestViewOffersManager::ShowOfferWallOrInstructions() {
    if (TheServices().offersOpenedOnce->GetValue() || !offersShowInstructions->GetValue()) return TheServices().openOfferwall->Raise();
    TheServices().offersFromLobby->SetValue(false);
    TheServices().instructionsOrigin->SetValue("Free Ingots Popup");
    Canvas_Instructions->Open();
}
