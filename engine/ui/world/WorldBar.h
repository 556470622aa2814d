// A health bar that floats over a figure: the health, behind it the part that was just lost, and a shield above. It stands at its
// object's place and faces the camera.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/look/SurfaceName.h"

class Sprite;

class WorldBar : public Component {
public:
    float share = 1, trailing = 0;  // 0 to 1; `trailing`, the health before the last hit, shows where it is longer
    float shield = 0;               // 0: no second bar
    float alpha = 1;
    Vector2 size{0.8f, 0.13f};      // metres
    SurfaceName look, trailingLook, shieldLook, frame;  // by default mossBar, ashBar, frostBar and well
    Ref<Sprite> sign;               // shown at its left end; only set by code
    bool isOnTop = false;           // drawn over labels and other bars
    bool isSignOnly = false;        // shows only the sign, if something else shows the values

    void SetTrailing(float to) { trailing = to; }
    void SetShield(float to) { shield = to; }
    void SetAlpha(float to) { alpha = to; }
    void SetLook(const std::string& name) { look = SurfaceName(name); }

    FIELDS(WorldBar, Component, share, trailing, shield, alpha, size, look, trailingLook, shieldLook, frame, isOnTop)
    OPERATIONS(WorldBar, SetTrailing, SetShield, SetAlpha, SetLook)

protected:
    void OnEnable() override;
    void OnDisable() override;
};
