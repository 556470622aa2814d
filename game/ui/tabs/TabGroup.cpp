#include "game/ui/tabs/TabGroup.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/pointer/Hand.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/tabs/SubtabGroup.h"
#include "game/ui/tabs/TabButton.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(TabGroup);

static Ref<KV_SoundSet> GetBackground(const Ref<TabButton>& tab) { return tab ? tab->tabData->SFX_Background.value_or(nullptr) : nullptr; }

void TabGroup::Subscribe(const Ref<TabButton>& button) {
    tabButtons.push_back(button);
    TabButton* tab = button.Get();
    TabData& data = *tab->tabData;
    data.OnRequestOpen.Register(tab, [this, tab] { OnTabSelected(tab); });
    data.OnRequestClose.Register(tab, [this] { CloseCurrentTab(); });
    for (auto& page : data.Subtabs) {
        page->OnRequestOpen.Register(tab, [this, tab](const Ref<TabData>& wanted) { RequestSubtab(*tab, wanted); });
        page->OnRequestClose.Register(tab, [this] { CloseCurrentTab(); });
    }
}

void TabGroup::ResetTabs() { for (auto& tab : tabButtons) if (tab) tab->ResetState(); }

void TabGroup::OnTabSelected(const Ref<TabButton>& button) {
    if (TheInterface().navigationClosed->GetValue()) return;
    if (button->tabData->IsLocked()) return button->OnClickLocked();
    if (button == selectedTab) return CloseCurrentTab();
    if (!selectedTab) {
        PauseManager::PauseGame(GetObject(), true);
        TheInterface().anySectionIsOpen->SetValue(true);
        OnOpen.Raise();
    } else {
        OnLeft(selectedTab->tabData);
    }
    Leave(button);
    selectedTab = button;
    button->Select();
    if (subtabGroup && !button->tabData->Subtabs.empty()) subtabGroup->Open(button->tabData->CurrentSubtab(), button->tabData->Subtabs);
}

void TabGroup::OnLeft(const Ref<TabData>& page) {
    if (!back) historicTabs.push_back(page);
}

/// Closes the selected tab before the next one opens. Music that both have goes on.
void TabGroup::Leave(const Ref<TabButton>& next) {
    auto now = GetBackground(selectedTab), then = GetBackground(next);
    if (now && now != then) TheInterface().stopBackgroundSound->Raise();
    if (selectedTab) {
        if (subtabGroup) subtabGroup->Close();
        selectedTab->Unselect();
    }
    if (then && then != now) KV_AudioHelper::Play(then);
}

void TabGroup::CloseCurrentTab() {
    if (!selectedTab) return;
    Leave(nullptr);
    selectedTab = nullptr;
    historicTabs.clear();
    PauseManager::PauseGame(GetObject(), false);
    TheInterface().anySectionIsOpen->SetValue(false);
    if (auto* audio = KV_AudioManager::I()) audio->PlayDefaultBackground();
    OnClose.Raise();
    TheInterface().onCloseTabs->Raise();
}

void TabGroup::RequestSubtab(TabButton& main, const Ref<TabData>& page) {
    if (selectedTab == &main && subtabGroup) return subtabGroup->Select(page);
    main.tabData->RequestOpenSubtab(page);
    OnTabSelected(&main);
}

/// Whether a tap could close the tab now. In a challenge there is no tab bar: then the page's own way back counts.
static bool IsInReach(const TabButton& tab) {
    auto* wayBack = Hand::FindButton("BackToBattle");
    return Hand::FindPlace(tab.GetObject()) || (wayBack && Hand::FindPlace(wayBack->GetObject()));
}

void TabGroup::OnFrame() {
    if (!selectedTab || TheInterface().navigationClosed->GetValue() || !Input::WasPressed("Escape")) return;
    if (IsInReach(*selectedTab)) GoBack();  // else something lies over the tab, and the key is meant for that
}

/// Opens the tab or page before this one, or closes the bar if there was none. Skips what is open anyway: that would waste a press.
void TabGroup::GoBack() {
    while (!historicTabs.empty() && historicTabs.back()->IsOpen()) historicTabs.pop_back();
    if (historicTabs.empty()) return CloseCurrentTab();
    Ref<TabData> last = historicTabs.back();
    historicTabs.pop_back();
    back = true;
    last->RequestOpenSubtab(last->CurrentSubtab());  // the page that the player left
    last->RequestOpen();
    back = false;
}
