#include "game/startup/loading/UITextLoadingAnimation.h"
#include "engine/ui/Label.h"

REGISTER(UITextLoadingAnimation);

void UITextLoadingAnimation::OnEnable() {
    loadingTextString = localizedLoading.Get();
    loadingText->SetText(loadingTextString);
    cont = timeDots;
}

void UITextLoadingAnimation::OnFrame() {
    cont -= Time::UnscaledDelta();
    if (cont >= 0) return;
    cont = timeDots;
    dots = dots.size() < 3 ? dots + "." : "";
    loadingText->SetText(loadingTextString + " " + dots);
}
