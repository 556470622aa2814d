#include "game/ui/popups/UIGenericPopupWindow.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UIGenericPopupWindow);
REGISTER(UIInfo);

void UIInfo::OnStart() {
    if (tab) tab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
}

/// Moves the panel to the info button, if that hasn't gone with its section.
void UIInfo::BackToInfoButton() {
    if (!infoButton->GetValue()) return;
    Tween::Move(panel->GetObject(), infoButton->GetValue()->GetPosition(), 0.3f, Clock::Real).SetEase(Ease::OutBack);
}

void UIInfo::ExitInfoButton() { ElementTween::Slide(*panel, {0, 100}, 0.3f, Clock::Real).SetEase(Ease::OutBack); }
