/*
 * Binds a row of kept buttons to the pages given to Open and slides the row in and out. A tap and
 * Select both end in OnTabSelected, which closes the old page through its button before the new
 * one opens. It does nothing while the row is closed.
 */
#include "game/ui/tabs/SubtabGroup.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/ui/tabs/SubtabButton.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabGroup.h"

REGISTER(SubtabGroup);

void SubtabGroup::OnCreate() { target->SetAnchoredPosition({0, closedPosition}); }

void SubtabGroup::Slide(float to, Ease ease) {
    slide.Kill();
    slide = ElementTween::Slide(*target, {0, to}, 0.3f, Clock::Real);
    slide.SetEase(ease);
}

Ref<SubtabButton> SubtabGroup::GetButton(std::size_t place) {
    // Makes at most the next button, so places must be asked for in rising order, as Open does.
    // With 3 kept and 5 pages, places 0 to 2 are reused and 3 and 4 are made.
    if (place == warmedSubtabButtons.size()) {
        auto made = templateSubtabButton->Instantiate(&target->GetObject()).Get<SubtabButton>();
        made->SetSubtabGroup(this);
        warmedSubtabButtons.push_back(made);
    }
    return warmedSubtabButtons[place];
}

void SubtabGroup::Open(const Ref<TabData>& initial, const std::vector<Ref<TabData>>& pages) {
    OnOpen.Raise();
    for (auto& button : warmedSubtabButtons) button->Hide();
    activeCount = pages.size();
    for (std::size_t i = 0; i < activeCount; ++i) {
        auto button = GetButton(i);
        button->Show();
        button->Setup(pages[i]);
        OnAddSubButton.Raise(button);
        // Just noted, without Select: Setup has already drawn the button by the state of its page.
        if (pages[i] == initial) selectedSubtab = button;
    }
    isOpen = true;
    Slide(openedPosition, Ease::OutBack);
}

void SubtabGroup::Close() {
    // A second Close in a row ends here, so OnClose isn't raised twice.
    if (!std::exchange(isOpen, false)) return;
    Slide(closedPosition, Ease::InBack);
    OnClose.Raise();
}

void SubtabGroup::Select(const Ref<TabData>& page) {
    // Buttons from activeCount on are hidden but still bound to pages of an earlier tab, so they
    // are left out.
    for (std::size_t i = 0; i < activeCount; ++i)
        if (warmedSubtabButtons[i]->TabData() == page) return OnTabSelected(warmedSubtabButtons[i]);
}

void SubtabGroup::OnTabSelected(const Ref<SubtabButton>& button) {
    if (!isOpen || button == selectedSubtab) return;
    // Tested before the exchange, so a tap on a locked page leaves the selection as it was.
    if (button->IsLocked()) return button->OnClickLocked();
    auto left = std::exchange(selectedSubtab, button);
    if (left) {
        if (tabGroup) tabGroup->OnLeft(left->TabData());
        left->Unselect();
    }
    button->Select();
}
