// Where a wish to see the offers leads: to ingots that wait, to the lobby, to the instructions the first time, or to the wall itself.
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
    Needed<SharedBool> OW_OpenedInstructionFromLobbyInfo, OW_Show_LOBBY, OW_AlreadyOpened;
    Needed<UIWindow> Canvas_instructions, Canvas_Lobby;
    Needed<SharedVoidEvent> KV_OW_RequestToShowLobby, KV_OW_ShowWebViewOfferWall;
    OW_Conditions conditions_openLobby;

    void Show_LobbyOrInstructions();

    FIELDS(KV_OW_RequestToShowLobbyManager, Component, OW_OpenedInstructionFromLobbyInfo, OW_Show_LOBBY, OW_AlreadyOpened, Canvas_instructions, Canvas_Lobby,
           KV_OW_RequestToShowLobby, KV_OW_ShowWebViewOfferWall, conditions_openLobby)

protected:
    void OnFirstFrame() override { KV_OW_RequestToShowLobby->Register(this, &KV_OW_RequestToShowLobbyManager::Show_LobbyOrInstructions); }
};

class KV_OW_RequestViewOffersManager : public Component {
public:
    Needed<SharedBool> OW_Show_INFO_FTUE, OW_AlreadyOpened, OW_OpenedInstructionFromLobbyInfo;
    Needed<UIWindow> Canvas_Instructions;
    Needed<SharedString> InstructionsOrigin;
    Needed<SharedVoidEvent> KV_OW_RequestToViewOffers, KV_OW_ShowWebViewOfferWall;

    void ShowOfferWallOrInstructions();

    FIELDS(KV_OW_RequestViewOffersManager, Component, OW_Show_INFO_FTUE, OW_AlreadyOpened, OW_OpenedInstructionFromLobbyInfo, Canvas_Instructions,
           InstructionsOrigin, KV_OW_RequestToViewOffers, KV_OW_ShowWebViewOfferWall)

protected:
    void OnFirstFrame() override { KV_OW_RequestToViewOffers->Register(this, &KV_OW_RequestViewOffersManager::ShowOfferWallOrInstructions); }
};
