// Where the player gets when he wants to see the offers: to pending ingots, to the lobby, to the instructions the first time,
// or to the offerwall itself.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "game/services/offerwall/OfferwallConditions.h"

class UIWindow;

class KV_OW_ButtonClickEventsManager : public Component {
public:
    CallList<> OnReward, OnOpenLobby;

    void Click() { RaiseEvent(); }
    void RaiseEvent();

    FIELDS(KV_OW_ButtonClickEventsManager, Component, OnReward, OnOpenLobby)
    OPERATIONS(KV_OW_ButtonClickEventsManager, Click)
};

class KV_OW_RequestToShowLobbyManager : public Component {
public:
    Usual<SharedBool> offersShowLobby;
    Needed<UIWindow> Canvas_instructions, Canvas_Lobby;
    Usual<SharedVoidEvent> requestOffersLobby;
    OW_Conditions conditions_openLobby;

    void Show_LobbyOrInstructions();

    FIELDS(KV_OW_RequestToShowLobbyManager, Component, offersShowLobby, Canvas_instructions, Canvas_Lobby, requestOffersLobby, conditions_openLobby)

protected:
    void OnFirstFrame() override { requestOffersLobby->Register(this, &KV_OW_RequestToShowLobbyManager::Show_LobbyOrInstructions); }
};

class KV_OW_RequestViewOffersManager : public Component {
public:
    Usual<SharedBool> offersShowInstructions;
    Needed<UIWindow> Canvas_Instructions;
    Usual<SharedVoidEvent> requestOffers;

    void ShowOfferWallOrInstructions();

    FIELDS(KV_OW_RequestViewOffersManager, Component, offersShowInstructions, Canvas_Instructions, requestOffers)

protected:
    void OnFirstFrame() override { requestOffers->Register(this, &KV_OW_RequestViewOffersManager::ShowOfferWallOrInstructions); }
};
