#include "game/hero/equipment/WeaponFigures.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/hero/weapons/WeaponProperties.h"

REGISTER(WeaponFigures);
REGISTER(DpsArrows);

void WeaponFigures::ShowTimeAndReach(Label& pace, Label& range, const WeaponStrength& strength) {
    pace.SetText("Unit.Seconds"_text.Get(WeaponProperties::WriteMeasure(strength.seconds)));
    range.SetText("Unit.Metres"_text.Get(WeaponProperties::WriteMeasure(strength.reach)));
}

/// The numbers fit together, as a player would multiply them: "7×102" every second are 714 damage a second.
void WeaponFigures::Show(WeaponSet weapon) {
    auto data = WeaponManager::GetWeaponData(weapon);
    WeaponStrength strength = equipment->GetStrength(weapon);
    dps->SetText(equipment->GetDps(weapon));
    std::string hit = KV_KiloFormat::FormatStrength(double(strength.damage));
    damage->SetText(strength.hits > 1 ? fmt::format("{}×{}", strength.hits, hit) : hit);
    ShowTimeAndReach(*pace, *range, strength);
    if (!card) return;
    card->SetSurface(std::string(EnumName(data->Rarity)));
    icon->SetSprite(data->Icon);
    level->SetText(fmt::format("{}", WeaponManager::GetWeaponLevel(weapon)));
}

void DpsArrows::Show(WeaponSet weapon, WeaponSet with) {
    double times = WeaponManager::Compare(weapon, with);
    GetObject().SetActive(with != weapon);
    carried->SetSprite(WeaponManager::GetWeaponIcon(with));
    for (auto [text, isSo] : {std::pair{better.Get(), times >= 1}, {worse.Get(), times < 1}}) {
        text->GetObject().GetParent()->SetActive(isSo);
        text->SetText(times >= 3 ? fmt::format("×{:.1f}", times) : fmt::format("{:+.0f}%", (times - 1) * 100));
    }
}
