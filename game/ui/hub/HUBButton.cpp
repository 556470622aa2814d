#include "game/ui/hub/HUBButton.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "game/core/registry/GameBoxHelper.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/hub/HUBItem.h"

REGISTER(HUBButton);

std::vector<HUBItem*> HUBButton::GetItems() const { return content->GetAllInChildren<HUBItem>(true); }

void HUBButton::OnFirstFrame() {
    for (HUBItem* item : GetItems()) item->OnChangeEnabled.Register(this, &HUBButton::UpdateOrder);
    if (openCloseButton) openCloseButton->onClick.Register(this, &HUBButton::OnClickButton);
    if (openHUB) openHUB->Register(this, &HUBButton::TryToOpen);
    if (closeHUB) closeHUB->Register(this, &HUBButton::TryToClose);
    KV_AlertManager::OnManagerLoaded().Register(this, &HUBButton::Listen);
    if (auto alerts = KV_AlertManager::GetLoaded()) Listen(alerts);
    UpdateOrder();
}

void HUBButton::Listen(const Ref<KV_AlertManager>& alerts) {
    alerts->OnAddAlert.Register(this, &HUBButton::UpdateOrder);
    alerts->OnRemoveAlert.Register(this, &HUBButton::UpdateOrder);
    UpdateOrder();
}

void HUBButton::UpdateOrder() {
    std::vector<HUBItem*> items = GetItems();
    std::erase_if(items, [](HUBItem* item) { return !item->ButtonEnabled(); });
    std::ranges::stable_sort(items, {}, [](HUBItem* item) { return std::pair(!item->ShowsAlert(), item->priority); });
    for (std::size_t i = 0; i < items.size(); ++i) {
        items[i]->GetObject().SetSiblingIndex(int(i));
        items[i]->GetObject().SetActive(isOpen || i == 0);
    }
    SetIfSet(hubEnable, !items.empty());
    if (buttonPlus) buttonPlus->SetActive(!isOpen && items.size() > 1);
}

void HUBButton::SetOpen(bool to) {
    isOpen = to;
    UpdateOrder();
    GameBoxHelper::StartVibration(to ? vibrationOpen : vibrationClose);
    (to ? OnOpen : OnClose).Invoke();
    content->SetLocalScale({1, 0.8f, 1});
    Tween::Scale(*content, 1, 0.3f, Clock::Real).SetEase(Ease::OutBack);
}
