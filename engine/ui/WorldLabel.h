// Letters in the battle: a number that pops out of a hit. It stands at its object's place and turns to the camera, and thousands
// of them cost little. It has no Element; move, scale and pool its object like any other.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/look/TextLook.h"

class WorldLabel : public Component {
public:
    std::string text;
    Color color;               // its opacity too
    float size = 0.5f;         // metres, of a line
    int order = 0;             // higher ones lie above
    Ref<Sprite> icon;          // before the letters
    Color iconColor;
    InkName ink;

    void SetText(const std::string& to) { text = to; }
    void SetColor(const Color& to) { color = to; }

    FIELDS(WorldLabel, Component, text, color, size, order, icon, iconColor, ink)
    OPERATIONS(WorldLabel, SetText, SetColor)

protected:
    void OnEnable() override;
    void OnDisable() override;
};
