/*
 * Builds event names from parts joined by colons and sends them all through OW_Event, which adds
 * the quest, logs the name, attaches a value if there is one and, in debug mode, shows the event
 * on screen. The two payout methods run on shared events registered in OnCreate; the others are
 * called from outside.
 */
#include "game/services/offerwall/KV_OW_Analytics.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/services/Analytics.h"
#include "engine/system/Log.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "game/analytics/KV_Analytics.h"
#include "game/core/library/Utility.h"
#include "game/progression/quests/QuestManager.h"
#include "game/services/ServicesBoard.h"

REGISTER(KV_OW_Analytics);

static constexpr float secondsShown = 3, secondsUntilRevenueIsShown = 8;

void KV_OW_Analytics::OnCreate() {
    TheServices().offersIngotsPaid->Register(this, &KV_OW_Analytics::OW_Payouts_INGOTS);
    TheServices().offersRevenueReported->Register(this, &KV_OW_Analytics::OW_Payouts_REVENUE);
}

void KV_OW_Analytics::Popup_FreeIngotsEvent(const std::string& action) {
    OW_Event(fmt::format("OW Popup:Free Ingots:{}:{}", TheServices().freeIngotsOrigin->GetValue(), action));
}
void KV_OW_Analytics::Popup_InstructionsEvent(const std::string& action) {
    // The lobby flag takes precedence over the stored origin.
    std::string origin = TheServices().offersFromLobby->GetValue() ? "Lobby Popup" : TheServices().instructionsOrigin->GetValue();
    OW_Event(fmt::format("OW Popup:Instructions:{}:{}", origin, action));
}
void KV_OW_Analytics::Popup_LobbyEvent(const std::string& action) { OW_Event(fmt::format("OW Popup:Lobby:Button:{}", action)); }

void KV_OW_Analytics::OW_Button_ButtonEvent() {
    std::string place = offersButtonPlace->GetValue();
    // Case is ignored only for this comparison; the event's name keeps the place as it is written.
    if (Utility::ToLower(place) == "hub") KV_ServiceSuiteAnalytics::OW_LobbyButton();
    OW_Event(fmt::format("OW Button:{}:{}", place, TheServices().offersOpenedOnce->GetValue() ? "Returning" : "New"));
}

void KV_OW_Analytics::OW_Payouts_INGOTS(int ingots) { OW_Event("OW Payout:Reward:Ingots", ingots); }
void KV_OW_Analytics::OW_Payouts_REVENUE(double dollars) {
    // The delay affects only the debug display: if both payouts arrive together, ingots show from
    // 0 to 3 seconds and revenue from 8 to 11.
    OW_Event("OW Payout:Revenue:USD", 0, dollars, secondsUntilRevenueIsShown);
    KV_ServiceSuiteAnalytics::OW_Revenue(dollars);
}

void KV_OW_Analytics::OW_Event(std::string name, int ingots, double revenue, float delay) {
    // If the current quest is 12, "OW Payout:Reward:Ingots" becomes "OW Payout:Reward:Ingots:Quest
    // 12".
    name += fmt::format(":Quest {}", QuestManager::CurrentQuest());
    Log::Info("OW ANALYTICS: {}", name);
    std::optional<double> value;
    // Positive ingots win over revenue. With both at 0 the event is sent without a value, as for
    // popups and buttons.
    if (ingots != 0 || revenue != 0) value = float(ingots > 0 ? ingots : revenue);
    Statics<DesignEvents>().Design(name, value);
    if (IsOn(OW_debugAnalytics)) ShowForAMoment(value ? fmt::format("{},{}", name, *value) : name, delay);
}

void KV_OW_Analytics::ShowForAMoment(const std::string& text, float delay) {
    if (!debugEvents || !TMP_debugText) return;
    // The text is captured as a copy, since the caller's string may be gone when the timer fires.
    After(this, delay, Clock::Real, [this, text] { TMP_debugText->SetText(text); debugEvents->SetActive(true); });
    After(this, delay + secondsShown, Clock::Real, [this] { debugEvents->SetActive(false); });
}
