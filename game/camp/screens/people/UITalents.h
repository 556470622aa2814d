// An ally's talents in the camp and on expeditions, as a part of the popup with the ally's details.
#pragma once
#include "engine/object/Component.h"

class Label;
struct UIPopupAllyData;

class UITalents : public Component {
public:
    Needed<Label> inCamp, onExpeditions;
    Needed<SceneObject> rows;

    FIELDS(UITalents, Component, inCamp, onExpeditions, rows)

protected:
    void OnFirstFrame() override;

private:
    void Show(const UIPopupAllyData&);
};
