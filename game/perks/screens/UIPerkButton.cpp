#include "game/perks/screens/UIPerkButton.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Toggle.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIPerkButton);
REGISTER(UIButtonAutoPerk);

void UIPerkButton::OnFirstFrame() {
    button->onClick.Register(this, &UIPerkButton::OnClick);
    for (auto* change : {&slot->OnInitialize, &slot->OnUnlock}) change->Register(this, &UIPerkButton::UpdateVisual);
    for (auto* change : {&slot->OnEquip, &slot->OnUnequip}) change->Register(this, &UIPerkButton::UpdateVisual);
    UpdateVisual();
}

void UIPerkButton::UpdateVisual() {
    auto perk = slot->EquippedPerk();
    bool isLocked = slot->IsLocked();
    locked->SetActive(isLocked);
    unlocked->SetActive(!isLocked);
    icon->GetObject().SetActive(bool(perk));
    levelText->SetLocalized(levelFormat, slot->levelUnlock);
    button->SetColour(perk ? std::string(EnumName(perk->rarity)) : "well");
    if (perk) return icon->SetSprite(perk->icon);
    cooldown->SetFill(0);
    for (auto& sign : {ready, active}) if (sign) sign->SetActive(false);
    ShowSeconds(0);
}

/// The icon pulses once a second while the perk is active, and grows back during the cooldown.
float UIPerkButton::GetIconScale() const {
    const PerkSO& perk = *slot->EquippedPerk();
    if (perk.State() == PerkState::Cooldown) return std::lerp(cooldownStartScale, 1.f, perk.Progress());
    bool beats = perk.State() == PerkState::Active && perk.perkDurationType == PerkDurationType::Seconds;
    return beats ? 1 + 0.15f * std::sin(glm::two_pi<float>() * perk.Progress() * perk.ActiveTime()) : 1;
}

/// How visible the active bar is: it fades out once the perk is over.
float UIPerkButton::GetPlayingAlpha() const {
    const PerkSO& perk = *slot->EquippedPerk();
    if (perk.State() != PerkState::Cooldown || perk.perkDurationType != PerkDurationType::Seconds) return perk.State() == PerkState::Active;
    return std::max(0.f, 1 - perk.Progress() * perk.Cooldown() / fadeDuration);
}

void UIPerkButton::OnFrame() {
    auto perk = slot->EquippedPerk();
    if (!perk) return;
    float left = perk->State() == PerkState::Ready ? 0 : 1 - perk->Progress();
    bool isActive = perk->State() == PerkState::Active, isCooling = perk->State() == PerkState::Cooldown;
    cooldown->SetFill(isCooling ? left : 0);
    icon->GetObject().SetLocalScale(Vector3(GetIconScale()));
    if (ready) ready->SetActive(perk->State() == PerkState::Ready);
    if (active) {
        active->SetActive(GetPlayingAlpha() > 0);
        Element::Of(*active)->SetAlpha(GetPlayingAlpha());
    }
    if (fillActive) fillActive->SetFill(isActive ? left : 0);
    if (shownSeconds > 0 && perk->State() == PerkState::Ready && !ThePerks().AutoOn()) KV_AudioHelper::Play(SFX_PerkReady);
    ShowSeconds(isCooling ? int(std::ceil(left * perk->Cooldown())) : 0);
}

void UIPerkButton::ShowSeconds(int to) {
    if (std::exchange(shownSeconds, to) != to) seconds->SetText(to > 0 ? std::to_string(to) : "");
}

void UIPerkButton::OnClick() {
    if (slot->IsLocked()) return UIWarnings::ShowWarn(LOC_UnlockaAtLevel.Get(slot->levelUnlock));
    auto perk = slot->EquippedPerk();
    if (!perk) return;
    perk->Active();
    Tween::CompleteAll(&button->GetObject());
    Tween::PunchScale(button->GetObject(), Vector3(0.2f), 0.2f, Clock::Real);
}

void UIButtonAutoPerk::OnFirstFrame() {
    toggle->onChange.Register(this, [](bool isOn) { ThePerks().SetAutoOn(isOn); });
    ThePerks().OnInitialize.Register(this, &UIButtonAutoPerk::UpdateVisual);
    UpdateVisual();
}

void UIButtonAutoPerk::UpdateVisual() { toggle->SetSilently(ThePerks().AutoOn()); }
