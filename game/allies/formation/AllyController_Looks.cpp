#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include "engine/ui/world/WorldLabel.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/formation/AllyController.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"
#include "game/startup/scenes/LoadAssetTemplate.h"

void AllyController::Configure(const Ref<AllyData>& kind, SavedAlly ally, AlliesController& leader) {
    configuration = kind;
    allySave = std::move(ally);
    formation = &leader;
    ShowTraining();
    OnBossFighting();  // the ally may join during a boss fight
}

void AllyController::OnCreate() {
    animator = GetInChildren<Animator>(true);
    figure = GetInChildren<FigureModel>(true);
    TheBattle().battleSpeed->Register(this, &AllyController::OnChangeGameSpeed);
    TheBattle().feverActive->onChange.Register(this, &AllyController::OnChangeFever);
    TheBattle().bossSpawned->onChange.Register(this, &AllyController::OnBossFighting);
    for (auto& skill : {PS_ALL_ATK_IMP, PS_ALL_MEL_ATK_IMP, PS_ALL_RAN_ATK_IMP})
        if (skill) skill->Register(this, &AllyController::ShowTraining);
    if (figure) figure->SetPaint(Paint::OverlayColor, {0.16f, 0.14f, 0.2f});
}

// ---- what he holds

void AllyController::OnFirstFrame() {
    UpdateAllyTier();
    LoadWeapon();
}

Task<> AllyController::LoadWeapon() {
    Ref<AllyController> self = this;
    if (!co_await templateWeapons->LoadAsync() || !self || !configuration) co_return;
    SceneObject& weapons = templateWeapons->Template()->Instantiate(&GetObject());
    for (WeaponController* weapon : weapons.GetAllInChildren<WeaponController>(true)) {
        if (weapon->data == configuration->Weapon) weaponController = weapon;
        else Destroy(weapon->GetObject());
    }
    if (!weaponController) co_return Log::Error("{}: AllyWeapons has no \"@{}\"", Describe(), configuration->Weapon->name);
    weaponController->SetCarrier(animator, figure, false);
    TakeWeapon();
    ShowTraining();
    OnChangeFever();
}

void AllyController::TakeWeapon() {
    if (!weaponController || weaponController->IsOpen()) return;
    weaponController->Show();
    ShowGait(std::exchange(gait, Gait::Stands));  // the weapon's own animations don't know the gait yet
}

void AllyController::PutWeaponAway() {
    if (weaponController) weaponController->Hide();
    if (figure) {
        figure->Hold("handR", "");
        figure->Hold("handL", "");
    }
}

void AllyController::IsDragging(bool is) {
    isDragged = is;
    if (is) PutWeaponAway();
    else TakeWeapon();
    if (animator) {
        animator->SetBool("Greeting", is);
        animator->SetBool("Draging", false);
    }
}

// ---- what is seen on him

/// In battle allies are smaller and darker than the hero, so that he stands out; the richest outfits are darkened most.
static constexpr float sizeInBattle = 0.85f;
static float ShadeInBattle(int tier) { return tier >= 5 ? 0.65f : 0.5f; }

void AllyController::UpdateAllyTier() {
    if (!allySave) return;
    const bool isInSection = TheBattle().alliesSection->GetValue();
    if (figure) {
        figure->SetLook(LookOfTier(allySave->Tier));
        figure->SetPaint(Paint::Overlay, isInSection ? 0 : ShadeInBattle(allySave->Tier));
    }
    GetObject().SetLocalScale(Vector3(isInSection ? 1 : sizeInBattle));
    for (auto& [label, text] : {std::pair{tierText, std::to_string(allySave->Tier)}, {nameText, configuration->Name}})
        if (label) {
            label->SetText(text);
            label->GetObject().SetActive(isInSection);
        }
    auto* bench = TheWorld().Find<UIBench>();
    if (nameText && bench && bench->IsOpening()) nameText->GetObject().SetActive(false);  // above the open bench they stand too close for names
}

void AllyController::MergeFX() { if (mergeEffect) mergeEffect->Restart(); }

void AllyController::OnChangeGameSpeed(float to) { if (animator) animator->SetSpeed(to); }

/// The hero's fever reaches his allies only once the skill PS_FVR_ALL is trained.
void AllyController::OnChangeFever() {
    bool isOn = TheBattle().feverActive->GetValue() && PS_FVR_ALL && PS_FVR_ALL->Active() && TheHero().equippedHero->View();
    if (feverFX) feverFX->SetActive(isOn);
    if (!weaponController) return;
    if (isOn) weaponController->EnableFever(TheHero().equippedHero->View()->Knacks);
    else weaponController->DisableFever();
}

static constexpr Color trainedRed{1, 0.19f, 0};

void AllyController::OnBossFighting() {
    if (!figure || !PS_ALL_BSS_DMG_INR || !PS_ALL_BSS_DMG_INR->Active()) return;
    figure->SetPaint(Paint::OutlineColor, trainedRed);
    figure->SetPaint(Paint::Outline, TheBattle().bossSpawned->GetValue());
}

/// Shows what the hero's training has given to allies: red weapons for a bonus of all, a glow for one of melee or ranged allies only.
void AllyController::ShowTraining() {
    if (!figure || !configuration) return;
    auto isOn = [](auto& skill) { return skill && skill->Active(); };
    Color aura(1, 1, 1, 0);
    if (configuration->Type == AllyType::Melee && isOn(PS_ALL_MEL_ATK_IMP)) aura = {0.4f, 0.8f, 1, 0.4f};
    if (configuration->Type == AllyType::Ranged && isOn(PS_ALL_RAN_ATK_IMP)) aura = {1, 0.85f, 0.2f, 0.4f};
    figure->SetPaint(Paint::AuraColor, aura);
    if (weaponController) weaponController->SetHueActive(isOn(PS_ALL_ATK_IMP), trainedRed);
}
