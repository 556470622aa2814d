#include "game/ui/hub/HUBItem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "game/core/registry/AssetsBox.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(HUBItem);

bool HUBItem::ButtonEnabled() const {
    if (IsOn(forceShow)) return true;
    return (!canShow || canShow->GetValue()) && AssetsBox::Level() >= levelShow.GetValue();
}

bool HUBItem::ShowsAlert() const { return hasAlertToButton && KV_AlertManager::HasAlert(alert); }

float HUBItem::Height() const { return Element::Of(GetObject())->GetSize().y; }

void HUBItem::OnCreate() {
    if (auto* button = GetInChildren<Button>(true)) button->onClick.Register(this, [this] { onClick.Invoke(); });
    for (auto variable : {canShow, forceShow}) if (variable) variable->onChange.Register(this, &HUBItem::CheckEnabled);
    AssetsBox::LevelVariable()->onChange.Register(this, &HUBItem::CheckEnabled);
    isShown = ButtonEnabled();
    GetObject().SetActive(isShown);
}

void HUBItem::CheckEnabled() {
    if (isShown == ButtonEnabled()) return;
    isShown = !isShown;
    GetObject().SetActive(isShown);
    OnChangeEnabled.Raise();
}
