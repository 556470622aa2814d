// What an ally is good for besides fighting: joins the popup that shows him from near.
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
