#include "game/services/offerwall/OfferwallPopups.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/services/ServicesBoard.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/PauseManager.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(KV_OW_PopupHandler);
REGISTER(KV_OW_ShowPopup);
REGISTER(KV_OWRewardPopup);

// ---- fading and growing

static Tween Fade(Element& group, float from, float to, float delay, float seconds, Ease ease) {
    Tween::KillAll(&group);
    group.SetAlpha(from);
    return ElementTween::Fade(group, to, seconds, Clock::Real).SetEase(ease).SetDelay(delay);
}
static void Grow(SceneObject& panel, float from, float to, float delay, float seconds, Ease ease) {
    Tween::KillAll(&panel);
    panel.SetLocalScale(Vector3(from));
    Tween::Scale(panel, to, seconds, Clock::Real).SetEase(ease).SetDelay(delay);
}

void KV_OW_PopupHandler::Animation_Appear() {
    Fade(*canvasGroup, 0, 1, delayAppear, durationAppear, easeAppear).OnComplete(this, [this] { EV_appearCompleted.Invoke(); });
    PopIN();
}
void KV_OW_PopupHandler::PopIN() {
    if (canPopIN) Grow(*popupGO, 0, 1, delayPopIn, durationPopIn, easePopIn);
}
void KV_OW_PopupHandler::Animation_Disappear() {
    Fade(*canvasGroup, 1, 0, delayDisappear, durationDisappear, easeDisappear).OnComplete(this, [this] { EV_disappearCompleted.Invoke(); });
    PopOUT();
}
void KV_OW_PopupHandler::PopOUT() {
    if (canPopOut) Grow(*popupGO, 1, 0, delayPopOut, durationPopOut, easePopOut);
}

void KV_OW_PopupHandler::SetButtonsInteractStatus(bool to) {
    for (auto& button : UI_buttons) if (button) button->SetInteractable(to);
}
void KV_OW_PopupHandler::PauseGame() {
    if (canPause) PauseManager::PauseGame(*pauseObjectRef, true);
}
void KV_OW_PopupHandler::ResumeGame() {
    if (canPause) PauseManager::PauseGame(*pauseObjectRef, false);
}

// ---- popups with a delay

/// Opens over other windows (OverThis), since the player's own tap has asked for it, even if it comes a moment later.
void KV_OW_ShowPopup::ShowSoon(float delay, CallList<>& calls) {
    After(this, delay, Clock::Real, [this, &calls] { LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {this, [&calls] { calls.Invoke(); }}); });
}
void KV_OW_ShowPopup::ShowOW_Propose(float delay) { ShowSoon(delay, EV_ShowOW_Propouse); }
void KV_OW_ShowPopup::ShowOW_Reward(float delay) { ShowSoon(delay, EV_ShowOW_Reward); }

// ---- earned ingots

static constexpr float fadeSeconds = 0.3f, shrinkSeconds = 0.5f, shownAlpha = 0.98f;

void KV_OWRewardPopup::OnEnable() {
    isEnding = false;
    background->SetAlpha(1);
    popup->SetLocalScale(Vector3(1));
    TheServices().offersClaimButton->SetValue(dropsFrom);
}
void KV_OWRewardPopup::OnDisable() {
    Tween::KillAll(background.Get());
    Tween::KillAll(popup.Get());
}

void KV_OWRewardPopup::DisableAnimation() {
    if (std::exchange(isEnding, true)) return;  // further taps don't prolong it
    OnDisable();
    popup->SetLocalScale(Vector3(1));
    background->SetAlpha(shownAlpha);
    ElementTween::Fade(*background, 0, fadeSeconds, Clock::Real).SetEase(Ease::Linear).SetDelay(delay);
    Tween::Scale(*popup, 0, shrinkSeconds, Clock::Real).SetEase(Ease::Linear).SetDelay(delay).OnComplete(CanvasPopup.Get(), &UIWindow::Close);
}
