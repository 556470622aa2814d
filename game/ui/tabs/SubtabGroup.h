// The row above the tab bar, with a button for each page of the open main tab. Buttons are kept, and bound to the next tab's pages.
#pragma once
#include "engine/object/Component.h"
#include "engine/data/Template.h"
#include "engine/time/Tween.h"

class Element;
class SubtabButton;
class TabData;
class TabGroup;

class SubtabGroup : public Component {
public:
    Needed<Element> target;
    float openedPosition = 0, closedPosition = -300;
    Needed<Template> templateSubtabButton;
    Ref<TabGroup> tabGroup;

    Event<> OnOpen, OnClose;
    Event<Ref<SubtabButton>> OnAddSubButton;

    void Open(const Ref<TabData>& initial, const std::vector<Ref<TabData>>& pages);
    void Close();
    bool IsOpen() const { return isOpen; }
    void OnTabSelected(const Ref<SubtabButton>&);
    void Select(const Ref<TabData>& page);

    FIELDS(SubtabGroup, Component, target, openedPosition, closedPosition, templateSubtabButton, tabGroup)

protected:
    void OnCreate() override;

private:
    Ref<SubtabButton> GetButton(std::size_t place);
    void Slide(float to, Ease);

    std::vector<Ref<SubtabButton>> warmedSubtabButtons;
    std::size_t activeCount = 0;
    Ref<SubtabButton> selectedSubtab;
    Tween slide;
    bool isOpen = false;
};
