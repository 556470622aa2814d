// Bobs up and down beside its parent, while a camera sees it.
#pragma once
#include "engine/object/Component.h"
#include "engine/view/camera/Visibility.h"

class FloatingObject : public Component, public VisibilityListener {
public:
    float amplitude = 1, frequency = 1;
    void OnSeen() override { SetEnabled(true); }
    void OnUnseen() override { SetEnabled(false); }
    FIELDS(FloatingObject, Component, amplitude, frequency)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    float startY = 0;
};
