// The word "Loading" with animated dots on the loading screen. Other labels use a TextDotsAnimation.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"

class Label;

class UITextLoadingAnimation : public Component {
public:
    Needed<Label> loadingText;
    LocalizedString localizedLoading;
    float timeDots = 0.3f;  // seconds per dot

    FIELDS(UITextLoadingAnimation, Component, loadingText, localizedLoading, timeDots)

protected:
    void OnEnable() override;
    void OnFrame() override;

private:
    std::string dots;
    float cont = 0;
};
