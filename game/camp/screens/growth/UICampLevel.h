// The camp's level, and how far it is to the next one: on the badge over the camp, and at the head of its rewards.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class Label;
class Picture;

class UICampLevel : public Component {
public:
    Needed<Label> levelText, xpText;
    Needed<Picture> fillBar;

    FIELDS(UICampLevel, Component, levelText, xpText, fillBar)

protected:
    void OnFirstFrame() override;
    void OnEnable() override { UpdateVisual(false); }

private:
    void UpdateVisual(bool animation);
    Tween barFill;
};
