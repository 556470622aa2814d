#include "game/hero/equipment/UIUpgradedWeapons.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/equipment/UIWeaponEquipment.h"
#include "game/ui/widgets/GrowthFlash.h"

REGISTER(UIUpgradedWeapons);

void UIUpgradedWeapons::OnFirstFrame() {
    closeButton->onClick.Register(this, &UIUpgradedWeapons::Close);
}

void UIUpgradedWeapons::Show(std::vector<Upgraded> weapons) {
    TheWorld().DestroyChildren(*grid);
    for (auto& one : weapons) {
        auto& made = card->Instantiate(grid.Get());
        made.Get<UIWeaponEquipment>()->Setup(one.weapon, [this](WeaponSet weapon, UIWeaponEquipment&) { Close(); onChoose(weapon); });
        made.SetLocalScale(Vector3(0));
    }
    Open();
    StartRoutine(Reveal(std::move(weapons)));
}

Routine UIUpgradedWeapons::Reveal(std::vector<Upgraded> weapons) {
    co_await RealSeconds{secondsBetween};
    for (std::size_t i = 0; i < weapons.size(); ++i) {
        auto& shown = *grid->GetChildren()[i];
        shown.SetLocalScale(Vector3(1));
        std::string gain = "+" + KV_KiloFormat::FormatNumber(weapons[i].gain);
        shown.Get<UIWeaponEquipment>()->dpsText->SetText("DPS " + gain);
        GrowthFlash::Show(shown, gain);
        KV_AudioHelper::Play(cardSound);
        co_await RealSeconds{secondsBetween};
    }
}
