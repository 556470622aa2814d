// How far the level has gone: a marker for each wave, green behind those that are done, yellow behind the one in progress.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class Element;
class Picture;

class UIProgressBar : public Component {
public:
    Ref<Element> arrow, spark;          // the spark flies to the next marker when a wave is over
    Needed<SceneObject> contentPoints;  // holds the markers
    Needed<Template> point;
    Needed<Picture> fillGreen, fillYellow;
    Needed<Element> bar;
    Ref<SharedIntEvent> setNumberOfSlots;

    void SetSlots(int count);
    void SetProgress(int slot);
    float width() const;  // units

    FIELDS(UIProgressBar, Component, arrow, spark, contentPoints, point, fillGreen, fillYellow, bar, setNumberOfSlots)
    OPERATIONS(UIProgressBar, SetSlots, SetProgress)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelKnown(int count) { SetSlots(count); }
    float GetMiddle(int slot, float share) const;  // the middle of that wave's part of the bar, where its marker stands
    void MoveFill(Picture&, float to);
    void SendSpark(int slot, float share);
    void Mark(int current);

    std::vector<Ref<SceneObject>> spawnedPoints;
};
