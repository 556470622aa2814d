// The tab bar: opens one section of the game at a time, while the battle waits. The back key leads back through them.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class KV_SoundSet;
class SubtabGroup;
class TabButton;
class TabData;

class TabGroup : public Component {
public:
    Ref<SubtabGroup> subtabGroup;

    Event<> OnOpen, OnClose;  // the first tab opened; the last one closed

    void Subscribe(const Ref<TabButton>&);
    void OnTabSelected(const Ref<TabButton>&);  // closes the tab that is open
    void CloseCurrentTab();
    void ResetTabs();
    /// Remembers for the back key that a tab, or a page of the open one, was left for another.
    void OnLeft(const Ref<TabData>&);

    FIELDS(TabGroup, Component, subtabGroup)
    OPERATIONS(TabGroup, CloseCurrentTab)

protected:
    void OnFrame() override;

private:
    void RequestSubtab(TabButton& main, const Ref<TabData>& page);
    void Leave(const Ref<TabButton>& next);
    void GoBack();

    std::vector<Ref<TabButton>> tabButtons;
    Ref<TabButton> selectedTab;
    std::vector<Ref<TabData>> historicTabs;
    bool back = false;  // the back key opens a tab: then the one that is left isn't remembered
};
