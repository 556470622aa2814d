#include "game/ui/buttons/ButtonHelpers.h"
#include "engine/services/Sharing.h"
#include "engine/ui/Button.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/core/RunBoard.h"

REGISTER(UIButtonInterface);
REGISTER(UIButtonOpenLink);

bool UIButtonInterface::CanShow() const { return TheRun().Level() >= levelShow.GetValue() && canShow.GetValue(); }

static Vector2 AlongAxis(UIButtonInterface::Direction direction, float position) {
    return direction == UIButtonInterface::Direction::Horizontal ? Vector2(position, 0) : Vector2(0, position);
}

void UIButtonInterface::OnCreate() { Get<Element>()->SetAnchoredPosition(AlongAxis(direction, closedPosition)); }

void UIButtonInterface::OnFirstFrame() {
    for (auto end : {onLevelWin, onLevelLose}) if (end) end->Register(this, &UIButtonInterface::Hide);
    if (onLevelStart) onLevelStart->Register(this, &UIButtonInterface::CheckShow);
    if (onChangeCanView) onChangeCanView->Register(this, [this] { CanShow() ? Show() : Hide(); });
    else if (!canShow.GetValue()) StartRoutine(AwaitShow());
    opens.Watch({this, &UIButtonInterface::CheckShow});
    Get<Button>()->onClick.Register(this, &UIButtonInterface::Click);
    CheckShow();
}

void UIButtonInterface::CheckShow() {
    if (auto* group = GetInChildren<Element>()) group->SetAlpha(Unlocked() ? 1 : 0.6f);
    if (CanShow()) Show();
}

Routine UIButtonInterface::AwaitShow() {
    co_await Until([this] { return canShow.GetValue(); });
    CheckShow();
}

void UIButtonInterface::Show() { if (!std::exchange(isOpen, true)) Slide(true); }
void UIButtonInterface::Hide() { if (std::exchange(isOpen, false)) Slide(false); }

void UIButtonInterface::Slide(bool open) {
    Tween::KillAll(&GetObject());
    animating = true;
    ElementTween::Slide(*Get<Element>(), AlongAxis(direction, open ? openPosition : closedPosition), open ? timeAnimationOpen : timeAnimationClose, Clock::Real)
        .SetEase(open ? easeOpen : easeClose).OnComplete(this, [this] { animating = false; });
}

void UIButtonInterface::Click() {
    if (animating) return;
    if (Unlocked()) return onClick.Invoke();
    onClickDisabled.Invoke();
    opens.Warn();
}

void UIButtonOpenLink::OnFirstFrame() { Get<Button>()->onClick.Register(this, &UIButtonOpenLink::Open); }
void UIButtonOpenLink::Open() { OpenWebPage(link); }
