#include "game/hero/equipment/WeaponFigures.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(WeaponFigures);
REGISTER(DpsArrows);

void WeaponFigures::Show(WeaponSet weapon) {
    auto data = WeaponManager::GetWeaponData(weapon);
    const AttackConfiguration& attack = data->GetAttack();
    dps->SetText(equipment->GetDps(weapon));
    damage->SetText(KV_KiloFormat::FormatStrength(double(equipment->GetDamage(weapon))));
    pace->SetText("Unit.Seconds"_text.Get(fmt::format("{:.2g}", attack.DamageOverTime ? attack.TickInterval : attack.AttackCooldown)));
    range->SetText("Unit.Metres"_text.Get(fmt::format("{:.3g}", attack.RangeAttack ? attack.DistanceView : attack.Range)));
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
