// How far the level has gone: a marker for each wave, green behind those that are done, yellow behind the one in progress.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class Picture;

class UIProgressBar : public Component {
public:
    Needed<SceneObject> contentPoints;  // holds the markers
    Needed<Template> point;
    Needed<Picture> fillGreen, fillYellow;

    void SetSlots(int count);
    void SetProgress(int slot);

    FIELDS(UIProgressBar, Component, contentPoints, point, fillGreen, fillYellow)
    OPERATIONS(UIProgressBar, SetSlots, SetProgress)

protected:
    void OnFirstFrame() override;

private:
    void MoveFill(Picture&, float to);
    void Mark(int current);

    std::vector<Ref<SceneObject>> spawnedPoints;
};
