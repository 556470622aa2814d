// Which reminders are live, and whether the player may still be asked for them. Remote values set the five variables. He is asked
// once in the life of an installation; after that only his own taps on a button ask again. There is one, "@PushNotifications".
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/pools/Singleton.h"
#include "game/core/reminders/KV_NotificationData.h"

struct PN_DataPopup {
    std::string method;  // what led to it: "trigger_wheel_spin"
    std::string text;
};

class PushNotificationManagerSO : public SingletonConfigAsset<PushNotificationManagerSO> {
public:
    static constexpr const char* triedKey = "PN_Tried_Convince";

    Usual<SharedBool> pn_coldstart;  // he is asked as the game starts
    Usual<SharedBool> pn_triggers;  // he is asked when he has begun to wait for something
    Usual<SharedBool> pn_buttons;
    Usual<SharedBool> pn_scheduled_active;
    Usual<SharedString> pn_config;  // the live campaigns: "pn01,pn02", without blanks

    KV_ObserverEvent<> OnNotificationsEnabled;
    KV_ObserverEvent<PN_DataPopup> OnRequestPushNotificationPopup;
    KV_ObserverEvent<> OnRefusePushNotificationPopup;  // or he accepted, and then the device was told no
    KV_ObserverEvent<> OnAcceptPushNotificationPopup;

    void Init();  // once the remote values are there

    bool IsNotificationsEnabled() const;
    bool IsPushNotificationActive(std::string_view id) const;  // in lower case; without an id it always is
    bool TriedConvince() const;
    static std::string_view GetPNNameByID(std::string_view id);  // of "PN03": black_market_ready

    /// False when there is nothing to ask, or when he was asked before.
    bool RequestPushNotificationPopup(const std::string& method, const std::string& text);
    /// The question went with its scene before he had answered. He finds it again.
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
    std::optional<PN_DataPopup> question;  // that he sees now
    std::string method;  // of the latest request for the permission
};
