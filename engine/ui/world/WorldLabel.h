// A text in the battle, such as the damage number that pops out of a hit. It stands at its object's place and faces the camera;
// thousands of them cost little. It has no Element; move, scale and pool its object like any other.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/letters/TextLines.h"
#include "engine/ui/look/SurfaceName.h"
#include "engine/ui/look/TextLook.h"

class WorldLabel : public Component {
public:
    std::string text;
    Color color;        // alpha is the opacity
    float size = 0.5f;  // type size in metres
    int order = 0;      // higher ones lie above
    Ref<Sprite> icon;   // shown before the text
    InkName ink;        // "number" by default
    SurfaceName badge;  // the surface behind it, with a tip that points down

    void SetText(const std::string& to) { text = to; }
    void SetColor(const Color& to) { color = to; }
    void SetAlpha(float to) { color.a = to; }

    FIELDS(WorldLabel, Component, text, color, size, order, icon, ink, badge)
    OPERATIONS(WorldLabel, SetText, SetColor, SetAlpha)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class WorldMarks;
    void Shape();

    std::string shaped;  // the text that `letters` show
    Ref<Sprite> shapedIcon;
    TextLines letters;
};
