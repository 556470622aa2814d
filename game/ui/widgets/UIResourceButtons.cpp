#include "game/ui/widgets/UIResourceButtons.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "game/ads/AdjustScreen.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(UIResourceButtons);

void UIResourceButtons::OnCreate() {
    if (blockInput) blockInput->SetActive(true);
    mainRect->SetAnchoredPosition({0, closedPos});
    for (auto& start : onGameStart) start->Register(this, &UIResourceButtons::Open);
    for (auto& end : onGameEnd) end->Register(this, &UIResourceButtons::Close);
}

void UIResourceButtons::Slide(float to, Ease ease) {
    animation.Kill();
    animation = Tween::To(
        this, [this] { return mainRect->GetAnchoredPosition().y; }, [this](float y) { mainRect->SetAnchoredPosition({0, y}); }, to, 0.5f, Clock::Real);
    animation.SetEase(ease);
}

void UIResourceButtons::Open() {
    bool isChallenge = inChallenge && inChallenge->GetValue();
    if (isChallenge && tabLockedPerk && tabLockedPerk->Locked()) return;
    float offset = adjustScreen ? adjustScreen->GetOffest().y : 0;
    Slide((isChallenge ? openedPosChallenge : openedPos) + offset, Ease::OutBounce);
    animation.OnComplete(this, [this] { if (blockInput) blockInput->SetActive(false); });
}

void UIResourceButtons::Close() {
    if (blockInput) blockInput->SetActive(true);
    Slide(closedPos, Ease::InBounce);
}
