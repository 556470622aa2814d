// One of the shortcuts at the side of the battle. It shows itself from a level on, or when something else wants it.
#pragma once
#include "engine/shared/CallList.h"
#include "game/core/events/KV_SharedReference.h"

class HUBItem : public Component {
public:
    int priority = 0;              // the lowest comes first
    bool hasAlertToButton = true;  // its alert brings it to the front
    std::string alert;
    Ref<SharedBool> canShow, forceShow;
    KV_SharedIntReference levelShow;
    CallList<> onClick;
    Event<> OnChangeEnabled;

    bool ButtonEnabled() const;
    bool ShowsAlert() const;
    float Height() const;
    void CheckEnabled();

    FIELDS(HUBItem, Component, priority, hasAlertToButton, alert, canShow, forceShow, levelShow, onClick)

protected:
    void OnCreate() override;

private:
    bool isShown = false;  // when it last looked
};
