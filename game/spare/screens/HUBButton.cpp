/*
 * Sorts a group of shortcuts and fits its panel to them, folded up or unfolded. A change of items
 * or alerts leads to UpdateOrder, which sorts, measures with UpateContent and sets the sizes at
 * once. A click flips isOpen and animates instead. Both ways take their goal from GetHeight, so
 * they end at the same size.
 */
#include "game/spare/screens/HUBButton.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/hub/HUBItem.h"

REGISTER(HUBButton);

std::vector<HUBItem*> HUBButton::GetItems() const { return content->GetAllInChildren<HUBItem>(true); }

std::vector<HUBItem*> HUBButton::GetVisibleItems() const {
    auto items = GetItems();
    std::erase_if(items, [](HUBItem* item) { return !item->ButtonEnabled(); });
    return items;
}

void HUBButton::OnFirstFrame() {
    for (HUBItem* item : GetItems()) {
        item->OnChangeEnabled.Register(this, &HUBButton::UpdateOrder);
        item->OnChangeEnabled.Register(this, &HUBButton::CheckEnable);
    }
    // The manager may load before or after this object, so both cases are covered.
    // RegisterAlertManager ignores one that it already knows, so no handler is registered twice.
    KV_AlertManager::OnManagerLoaded().Register(this, &HUBButton::RegisterAlertManager);
    if (auto alerts = KV_AlertManager::GetLoaded()) RegisterAlertManager(alerts);
    UpdateOrder();
    CheckEnable();
    if (openHUB) openHUB->Register(this, &HUBButton::TryToOpen);
    if (closeHUB) closeHUB->Register(this, &HUBButton::TryToClose);
    if (openCloseButton) openCloseButton->onClick.Register(this, &HUBButton::OnClickButton);
}

void HUBButton::RegisterAlertManager(const Ref<KV_AlertManager>& alerts) {
    if (alerts == registeredAlertManager) return;
    // Lets go of the former manager first, or its alerts would go on calling UpdateOrder.
    UnregisterAlertManager();
    registeredAlertManager = alerts;
    alerts->OnAddAlert.Register(this, &HUBButton::UpdateOrder);
    alerts->OnRemoveAlert.Register(this, &HUBButton::UpdateOrder);
    UpdateOrder();
}

void HUBButton::UnregisterAlertManager() {
    if (!registeredAlertManager) return;
    registeredAlertManager->OnAddAlert.Unregister(this, &HUBButton::UpdateOrder);
    registeredAlertManager->OnRemoveAlert.Unregister(this, &HUBButton::UpdateOrder);
    registeredAlertManager = nullptr;
}

void HUBButton::UpdateOrder() {
    auto items = GetVisibleItems();
    // False sorts before true, so items with an alert come first, then lower priorities: an alert
    // with priority 5 precedes a quiet item with priority 1. Equal items keep their order, so they
    // don't swap places at each update.
    std::ranges::stable_sort(items, {}, [](HUBItem* item) { return std::pair(!item->ShowsAlert(), item->priority); });
    // Visible items take the places from 0 on. GetHeightClosed counts on this, as it measures the
    // first item of all, hidden ones included.
    for (std::size_t i = 0; i < items.size(); ++i) items[i]->GetObject().SetSiblingIndex(int(i));
    UpateContent();
    UpdateOpenClose();
}

void HUBButton::UpateContent() {
    auto items = GetVisibleItems();
    // Three items of height 100 with spacing 10 and margins 20 give 20 + 2 * 10 + 300 = 340. The
    // maximum keeps the unsigned count from wrapping below zero when no item is visible.
    currentHeight = margins + spacing * float(std::max<std::size_t>(items.size(), 1) - 1);
    for (HUBItem* item : items) currentHeight += item->Height();
}

float HUBButton::GetHeightClosed() const {
    auto items = GetItems();
    return margins + (items.empty() ? 0 : items[0]->Height());
}

void HUBButton::CheckEnable() { SetIfSet(hubEnable, !GetVisibleItems().empty()); }

// Raises OnOpen or OnClose even if the state is the same as before, so what is wired to them must
// bear repeated calls.
void HUBButton::UpdateOpenClose() {
    // A tween still running would overwrite the sizes and the alpha set below.
    for (Tween* running : {&animationButton, &animationRectPanel, &animationRectMain}) running->Kill();
    Vector2 size(mainRect->GetSize().x, GetHeight());
    mainRect->SetSize(size);
    panel->SetSize(size);
    if (buttonPlus) buttonPlus->SetAlpha(isOpen ? 0 : 1);
    (isOpen ? OnOpen : OnClose).Invoke();
}

// Starts at the present size, so a click in the middle of an animation turns it round without a
// jump. The element is held by reference and must outlive the tween.
Tween HUBButton::Resize(Element& element) {
    return Tween::To(this, [&element] { return element.GetSize(); }, [&element](Vector2 size) { element.SetSize(size); },
                     Vector2(mainRect->GetSize().x, GetHeight()), 0.3f, Clock::Scaled).SetEase(isOpen ? Ease::InQuad : Ease::OutQuad);
}

void HUBButton::OnClickButton() {
    // Flipped before all else, because GetHeight, the easing and the choice of event below read
    // the new state.
    isOpen = !isOpen;
    for (Tween* running : {&animationButton, &animationRectPanel, &animationRectMain}) running->Kill();
    GameBoxHelper::StartVibration(isOpen ? vibrationClose : vibrationOpen);
    if (buttonPlus) animationButton = ElementTween::Fade(*buttonPlus, isOpen ? 0 : 1, 0.3f, Clock::Scaled);
    animationRectPanel = Resize(*panel);
    animationRectMain = Resize(*mainRect);
    (isOpen ? OnOpen : OnClose).Invoke();
}
