// The waves of the level as a row of marks: those that are over, the one that is fought, those to come, and the boss.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedVariable.h"

class Label;

class UIProgressBar : public Component {
public:
    Needed<SceneObject> contentPoints;
    Needed<Template> point, link;   // a mark with an Icon, and what joins two
    Needed<SharedInt> numberOfSlots, currentSlot, currentLevel;
    Ref<Label> levelText;
    LocalizedString LOC_Level;

    void SetSlots();
    void SetProgress();

    FIELDS(UIProgressBar, Component, contentPoints, point, link, numberOfSlots, currentSlot, currentLevel, levelText, LOC_Level)

protected:
    void OnFirstFrame() override;

private:
    std::vector<Ref<SceneObject>> points, links;
};
