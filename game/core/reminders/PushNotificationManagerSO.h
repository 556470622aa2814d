// Knows which notification campaigns are active, and whether the player may still be asked to allow notifications. Remote values
// set the five variables. The game asks once after it was installed; after that only when the player taps a button for it. The
// only instance is "@PushNotifications".
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/pools/Singleton.h"
#include "game/core/reminders/KV_NotificationData.h"

struct PN_DataPopup {
    std::string method;  // what the question was shown for: "trigger_wheel_spin"
    std::string text;
};

class PushNotificationManagerSO : public SingletonConfigAsset<PushNotificationManagerSO> {
public:
    static constexpr const char* triedKey = "PN_Tried_Convince";

    Usual<SharedBool> pn_coldstart;  // ask when the game starts
    Usual<SharedBool> pn_triggers;  // ask when the player has started something that takes time
    Usual<SharedBool> pn_buttons;
    Usual<SharedBool> pn_scheduled_active;
    Usual<SharedString> pn_config;  // the active campaigns: "pn01,pn02", without blanks

    KV_ObserverEvent<> OnNotificationsEnabled;
    KV_ObserverEvent<PN_DataPopup> OnRequestPushNotificationPopup;
    KV_ObserverEvent<> OnRefusePushNotificationPopup;  // also if he accepted, but then refused the device's own question
    KV_ObserverEvent<> OnAcceptPushNotificationPopup;

    void Init();  // called when the remote values have arrived

    bool IsNotificationsEnabled() const;
    bool IsPushNotificationActive(std::string_view id) const;  // the id is in lower case; an empty one is always active
    bool TriedConvince() const;
    static std::string_view GetPNNameByID(std::string_view id);  // for "PN03": "black_market_ready"

    /// Asks the player to allow notifications. False if they are on already, or if he was asked before.
    bool RequestPushNotificationPopup(const std::string& method, const std::string& text);
    /// The player hasn't answered the question yet. If it disappeared with its scene, AskAgain() shows it again.
    bool IsUnanswered() const { return question.has_value(); }
    void AskAgain();
    void OnAnswered() { question.reset(); }
    void RequestPermissionOrOpenSettings(const std::string& method);

    FIELDS(PushNotificationManagerSO, ConfigAsset, pn_coldstart, pn_triggers, pn_buttons, pn_scheduled_active, pn_config)

protected:
    void OnDisable() override;

private:
    void OnNotificationsJustEnabled();

    std::vector<std::string> pnActived;
    std::optional<PN_DataPopup> question;  // asked and not answered yet
    std::string method;  // what the last request for the permission was made for
};
