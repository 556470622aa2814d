// An element of a list whose alerts go once the player has had it in view for a moment, or when he leaves after that.
#pragma once
#include "engine/object/Component.h"

class Element;
class KV_UIAlert;
class ScrollView;

class RemoveAlertOnVisibleInScrollRect : public Component {
public:
    std::vector<std::string> alertList;
    Ref<KV_UIAlert> dot;             // its alert is one of them
    bool staysUntilClosed = false;   // so that he finds what is new
    float timeVisibleToRemoveAlert = 1;
    Ref<Element> element;  // its own, or the nearest above, if nobody says

    void AddAlert(const std::string& path);

    FIELDS(RemoveAlertOnVisibleInScrollRect, Component, alertList, dot, staysUntilClosed, timeVisibleToRemoveAlert, element)
    OPERATIONS(RemoveAlertOnVisibleInScrollRect, AddAlert)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    bool IsSeen() const;
    bool HasAlert() const;
    void RemoveAlerts();

    Ref<ScrollView> scrollRect;
    float timeVisible = 0;
    bool wasSeen = false;
};
