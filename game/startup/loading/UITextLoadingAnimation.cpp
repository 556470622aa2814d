#include "game/startup/loading/UITextLoadingAnimation.h"
#include "engine/ui/Label.h"

REGISTER(UITextLoadingAnimation);

void UITextLoadingAnimation::OnEnable() {
    loadingText->SetText(localizedLoading.Get());
    cont = timeDots;
}

void UITextLoadingAnimation::OnFrame() {
    cont -= Time::UnscaledDelta();
    if (cont >= 0) return;
    cont = timeDots;
    dots = dots.size() < 3 ? dots + "." : "";
    loadingText->SetText(localizedLoading.Get() + " " + dots);  // read again each time: the player's language may have been loaded only now
}
