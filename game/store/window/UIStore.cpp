#include "game/store/window/UIStore.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/services/Analytics.h"
#include "engine/time/Time.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/ScrollView.h"
#include "game/ads/AdsBoard.h"
#include "game/core/RunBoard.h"
#include "game/progression/Gate.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"
#include "game/level/BattleBoard.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/StoreConfiguration.h"
#include "game/store/catalogue/StoreEntry.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"
#include "game/store/supplies/TimedSupply.h"
#include "game/store/window/UIButtonSectionStore.h"
#include "game/store/window/UIStoreBody.h"
#include "game/store/window/UIStoreItemNoIAP.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(UIStore);

static constexpr float mostSecondsToWait = 10;  // for prices; less if the player opens the store before

void UIStore::OnTabStart() {
    page->SetActive(false);
    TheStore().openStore->Register(this, &UIStore::Open);
    StartRoutine(StartUp());
}

Routine UIStore::StartUp() {
    auto purchases = TheStore().purchases;
    purchases->Initialize();
    TheStore().subscriptions->Initialize();
    double begun = Time::Unscaled();
    co_await Until([=, this] { return purchases->IsInitialized() || IsOpen() || Time::Unscaled() - begun > mostSecondsToWait; });
    co_await Until([this] { return TheRun().Level() >= levelUnlocked.GetValue(); });
    TheStore().catalogue->TryInitialize();
    CreateStore();
    // Boosts of a few minutes should begin with a fight, and not beneath the windows at the game's start.
    TheBattle().playerAttacking->onChange.Register(this, [](bool isAttacking) { if (isAttacking) TheStore().purchases->CheckDailyProducts(); });
    TheRun().currentLevel->RegisterChange({this, &UIStore::OnLevelChanged});
    Gate{.level = 1, .quest = 1}.Watch({this, &UIStore::CheckLockeds});
    TheTutorial().completedTutorials->RegisterChange({this, &UIStore::CheckLockeds});
    OnLevelChanged();
    if (IsOpen()) OnOpen();
}

// ---- opening and closing

void UIStore::Open(const std::string& reference) {
    if (tabData->IsOpen()) return;
    if (tabData->IsLocked()) return tabData->LockedButton->WarnLocked();
    sectionToOpen = reference;
    tabData->RequestOpen();
}

void UIStore::OnOpen() {
    page->SetActive(true);
    TheStore().purchases->RetryInitialization();
    if (!IsBuilt()) return;
    CheckLockeds();
    ShowBundles();
    ShowBody(0);
    bodies[0]->scrollRect->ScrollToTop();
    if (!sectionToOpen.empty()) ScrollToItem(sectionToOpen);
    OpenClosePanelButtons(true);
    TheAds().changeBannerVisibility->Raise(false);
    Statics<DesignEvents>().Design(fmt::format("store:open:{}", storeOpenedByClick->GetValue() ? "spontaneous" : "automatic"), TheRun().Level());
    storeOpenedByClick->SetValue(false);
}

void UIStore::OnClose() {
    sectionToOpen.clear();
    storeOpenedByClick->SetValue(false);  // the button sets it when it closes the store, too
    if (IsBuilt()) bodies[currentBody]->Hide();
    OpenClosePanelButtons(false);
    page->SetActive(false);
    TheAds().changeBannerVisibility->Raise(true);
    KV_AlertManager::ClearNews("Store");
}

/// Schedules the notification for the next free supply when the player leaves the game.
void UIStore::OnPause(bool isPaused) {
    if (!isPaused || timedsStore.empty()) return;
    auto next = std::ranges::min_element(timedsStore, {}, [](auto& supply) { return supply->TimeLeft(); });
    PushNotificationExtensions::LeaveNotice(supplyIsHere, (*next)->TimeLeft());
}

// ---- scrolling

void UIStore::ShowBody(int index) {
    scrollTween.Kill();
    buttons[currentBody]->Unselect();
    bodies[currentBody]->Hide();
    currentBody = index;
    buttons[index]->Select();
    bodies[index]->Show();
}

void UIStore::OpenClosePanelButtons(bool open) {
    Element& row = *buttonsContent->Get<Element>();
    Ease ease = open ? Ease::OutBack : Ease::InBack;
    Tween::KillAll(&row.GetObject());
    Tween::KillAll(&row);
    ElementTween::Slide(row, {open ? buttonsOpenedPosition : buttonsClosedPosition, 0}, 0.3f, Clock::Real).SetAxes(Axes::X).SetEase(ease);
    ElementTween::Fade(row, open ? 1.f : 0.f, 0.3f, Clock::Real).SetEase(ease);
}

/// A tap on the current section's button scrolls its page to the top.
void UIStore::OnClickButton(int index) {
    if (index == currentBody) return Scroll(1);
    ShowBody(index);
    bodies[index]->scrollRect->ScrollToTop();
}

void UIStore::Scroll(float to) {
    scrollTween.Kill();
    scrollTween = ElementTween::Scroll(*bodies[currentBody]->scrollRect, {0, to}, 0.5f, Clock::Real);
}

/// The element to scroll to: of a part that is taller than the window, its heading.
static const Element& FindPlace(const SceneObject& part, const ScrollView& view) {
    bool isTall = part.Get<Element>()->GetSize().y > view.GetViewSize().y;
    auto head = std::ranges::find_if(part.GetChildren(), [](auto& child) { return child->IsActiveSelf() && child->template Get<Element>(); });
    return isTall && head != part.GetChildren().end() ? *(*head)->Get<Element>() : *part.Get<Element>();
}

/// Scrolls to the part with this reference, in whichever section it is. If there is none, the current page scrolls to its top.
void UIStore::ScrollToItem(const std::string& reference) {
    if (!IsBuilt()) return;
    for (std::size_t i = 0; i < bodies.size(); ++i) {
        auto target = bodies[i]->GetReference(reference);
        if (!target || !buttons[i]->GetObject().IsActiveSelf()) continue;  // the section is still locked
        if (int(i) != currentBody) ShowBody(int(i));
        return bodies[i]->scrollRect->ScrollTo(FindPlace(*target, *bodies[i]->scrollRect), 0.5f);
    }
    Scroll(1);
}

// ---- what unlocks in the course of the game

void UIStore::OnLevelChanged() { for (auto& item : items) item->CheckAvailability(); }

void UIStore::CheckLockeds() {
    std::erase_if(locked, [](const LockedPart& part) {
        bool isOpen = part.entry->CheckUnlock();
        if (!isOpen) return false;
        part.object->SetActive(true);
        part.entry->AlertUnlock();
        return true;
    });
}
