/*
 * Draws the button of one page and passes taps to the SubtabGroup, which answers with Select,
 * Unselect or OnClickLocked. Setup has to come before these, as they use the page without a check.
 * Select and Unselect also open and close the page itself.
 */
#include "game/ui/tabs/SubtabButton.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Label.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include "game/ui/tabs/SubtabGroup.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(SubtabButton);

void SubtabButton::OnFirstFrame() { Get<Button>()->onClick.Register(this, &SubtabButton::Click); }

bool SubtabButton::IsLocked() const { return tabData && tabData->IsLocked(); }

void SubtabButton::Setup(const Ref<::TabData>& page) {
    tabData = page;
    GetObject().name = page->name;
    buttonText->SetLocalized(page->TabName);
    // The button may have served another page before, so a page without an alert has to clear the
    // old one.
    if (uIAlert) page->Alert.empty() ? uIAlert->ResetAlert() : uIAlert->Setup(page->Alert);
    ResetState();
}

void SubtabButton::ResetState() {
    if (locked) locked->SetActive(IsLocked());
    if (unlocked) unlocked->SetActive(!IsLocked());
    Look(!IsLocked() && tabData->IsOpen());
}

void SubtabButton::Look(bool isSelected) {
    // Two changes can come within the 0.3 seconds of a slide; the old one is stopped so that they
    // don't both move the button.
    animationButton.Kill();
    animationButton = ElementTween::Slide(*button, {0, isSelected ? openedPositionY : closedPositionY}, 0.3f, Clock::Real);
    animationButton.SetEase(isSelected ? Ease::OutQuad : Ease::InQuad);
    // The lock goes before the selection in the choice of the surface.
    button->SetSurface(IsLocked() ? lockedSprite : isSelected ? selectedSprite : unselectedSprite);
    const std::string& ink = isSelected ? selectedColor : normalColor;
    if (!ink.empty()) buttonText->SetInk(ink);
}

void SubtabButton::Click() {
    // Raised for a locked or already selected button too, because the group sorts those out
    // afterwards.
    OnClick.Invoke();
    if (subtabGroup) subtabGroup->OnTabSelected(this);
}

void SubtabButton::Select() {
    Look(true);
    tabData->Open();
    OnSelect.Invoke();
    GameBoxHelper::StartVibration(vibrationSelect);
}

void SubtabButton::Unselect() {
    Look(false);
    tabData->Close();
    OnUnselect.Invoke();
    GameBoxHelper::StartVibration(vibrationSelect);
}

void SubtabButton::OnClickLocked() {
    KV_AudioHelper::Play(onClickLocked);
    tabData->LockedButton->WarnLocked();
}
