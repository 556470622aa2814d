#include "game/hero/equipment/UIPopupProperties.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include <fmt/ranges.h>

REGISTER(UIPopupProperties);

void UIPopupProperties::Show(const WeaponProperty& property) {
    title->SetText(property.Title);
    description->SetText(property.Description);
    icon->SetIcon(property.Icon);
    if (statsContent) statsContent->SetActive(!property.Stats.empty());
    stats->SetText(fmt::format("{}", fmt::join(property.Stats, "<br>")));
    Open();
}
