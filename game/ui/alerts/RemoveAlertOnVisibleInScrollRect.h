// An element of a list whose alerts go once the player has had it in view for a moment.
#pragma once
#include "engine/object/Component.h"

class Element;
class ScrollView;

class RemoveAlertOnVisibleInScrollRect : public Component {
public:
    std::vector<std::string> alertList;
    float timeVisibleToRemoveAlert = 1;
    Ref<Element> element;  // its own, or the nearest above, if nobody says

    void AddAlert(const std::string& path);

    FIELDS(RemoveAlertOnVisibleInScrollRect, Component, alertList, timeVisibleToRemoveAlert, element)
    OPERATIONS(RemoveAlertOnVisibleInScrollRect, AddAlert)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisable() override { timeVisible = 0; }

private:
    bool IsSeen() const;

    Ref<ScrollView> scrollRect;
    float timeVisible = 0;
};
