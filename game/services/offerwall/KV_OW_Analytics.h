// Reports to analytics how players come to the offers, and what offers pay. Each event's name ends with the player's current quest.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class Label;

class KV_OW_Analytics : public Component {
public:
    Ref<SharedBool> OW_debugAnalytics;  // shows each event for a moment
    Ref<SceneObject> debugEvents;
    Ref<Label> TMP_debugText;
    Usual<SharedString> offersButtonPlace;

    // `action` is what the player did there: "Open", "Close".
    void Popup_FreeIngotsEvent(const std::string& action);
    void Popup_InstructionsEvent(const std::string& action);
    void Popup_LobbyEvent(const std::string& action);
    void OW_Button_ButtonEvent();
    void OW_Payouts_INGOTS(int ingots);
    void OW_Payouts_REVENUE(double dollars);

    FIELDS(KV_OW_Analytics, Component, OW_debugAnalytics, debugEvents, TMP_debugText, offersButtonPlace)
    OPERATIONS(KV_OW_Analytics, Popup_FreeIngotsEvent, Popup_InstructionsEvent, Popup_LobbyEvent, OW_Button_ButtonEvent)

protected:
    void OnCreate() override;

private:
    void OW_Event(std::string name, int ingots = 0, double revenue = 0, float delay = 0);
    void ShowForAMoment(const std::string& text, float delay);
};
