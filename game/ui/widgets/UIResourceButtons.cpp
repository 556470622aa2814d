#include "game/ui/widgets/UIResourceButtons.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/ads/AdjustScreen.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(UIResourceButtons);

void UIResourceButtons::OnCreate() {
    if (blockInput) blockInput->SetActive(true);
    mainRect->SetAnchoredPosition({0, closedPos});
    TheRun().onLevelStart->Register(this, &UIResourceButtons::Open);
    for (auto& end : {TheRun().onLevelWin, TheRun().onLevelLose, TheBattle().challengeWin, TheBattle().challengeLose})
        end->Register(this, &UIResourceButtons::Close);
}

void UIResourceButtons::OnFirstFrame() {
    if (!topRect) return;
    bool isLocked = tabLockedPerk && tabLockedPerk->Locked();
    topRect->SetAnchoredPosition({0, isLocked ? topClosedPos : topOpenedPos});
    if (isLocked) tabLockedPerk->Register(this, &UIResourceButtons::ShowTop);
}

void UIResourceButtons::ShowTop() { ElementTween::Slide(*topRect, {0, topOpenedPos}, 0.3f, Clock::Scaled); }

void UIResourceButtons::Slide(float to, Ease ease) {
    animation.Kill();
    animation = Tween::To(
        this, [this] { return mainRect->GetAnchoredPosition().y; }, [this](float y) { mainRect->SetAnchoredPosition({0, y}); }, to, 0.5f, Clock::Real);
    animation.SetEase(ease);
}

void UIResourceButtons::Open() {
    bool isChallenge = TheBattle().challengeMode->GetValue();
    if (isChallenge && tabLockedPerk && tabLockedPerk->Locked()) return;
    float offset = adjustScreen ? adjustScreen->GetOffset().y : 0;
    Slide((isChallenge ? openedPosChallenge : openedPos) + offset, Ease::OutBounce);
    animation.OnComplete(this, [this] { if (blockInput) blockInput->SetActive(false); });
}

void UIResourceButtons::Close() {
    if (blockInput) blockInput->SetActive(true);
    Slide(closedPos, Ease::InBounce);
}
