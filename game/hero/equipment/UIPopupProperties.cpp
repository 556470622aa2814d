#include "game/hero/equipment/UIPopupProperties.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include <fmt/ranges.h>

REGISTER(UIPopupProperties);

void UIPopupProperties::Show(const WeaponPropety& property) {
    title->SetText(property.Title);
    description->SetText(property.Desctiption);
    icon->SetIcon(property.Icon);
    if (statsContent) statsContent->SetActive(!property.Stats.empty());
    stats->SetText(fmt::format("{}", fmt::join(property.Stats, "<br>")));
    Open();
}

void UIPopupProperties::OnOpen() {
    content->SetLocalScale(Vector3(0.8f));
    Tween::Scale(*content, 1, 0.25f, Clock::Real).SetEase(Ease::OutBack);
}
