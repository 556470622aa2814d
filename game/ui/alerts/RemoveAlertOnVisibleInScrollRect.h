// Removes the alerts of an element in a list once the player has had it in view for a moment, or when he leaves after that.
#pragma once
#include "engine/object/Component.h"

class Element;
class KV_UIAlert;
class ScrollView;

class RemoveAlertOnVisibleInScrollRect : public Component {
public:
    std::vector<std::string> alertList;
    Ref<KV_UIAlert> dot;             // its alert goes, too
    bool staysUntilClosed = false;   // the alerts stay until the list is closed, so that the player finds what is new
    float timeVisibleToRemoveAlert = 1;
    Ref<Element> element;  // default: the object's own, or the nearest above it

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
