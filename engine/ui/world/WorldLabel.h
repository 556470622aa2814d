// Letters in the battle: a number that pops out of a hit. It stands at its object's place and faces the camera, and thousands
// of them cost little. It has no Element; move, scale and pool its object like any other.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/letters/TextLines.h"
#include "engine/ui/look/SurfaceName.h"
#include "engine/ui/look/TextLook.h"

class WorldLabel : public Component {
public:
    std::string text;
    Color color;        // its opacity too
    float size = 0.5f;  // metres, of the type
    int order = 0;      // higher ones lie above
    Ref<Sprite> icon;   // before the letters
    InkName ink;        // "number", if nothing is said
    SurfaceName badge;  // it lies on, whose tip points down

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

    std::string shaped;  // what the letters were made of
    Ref<Sprite> shapedIcon;
    TextLines letters;
};
