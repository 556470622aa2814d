// A dark sheet between the world and the interface, which fades in to hide the change from one level to the next.
#pragma once
#include "engine/ui/Element.h"

class ScreenFader : public Component {
public:
    FIELDS(ScreenFader, Component)

protected:
    void OnCreate() override;

private:
    void FadeOut(float seconds) { Fade(1, seconds); }
    void FadeIn(float seconds) { Fade(0, seconds); }
    void Fade(float darkness, float seconds);
};
