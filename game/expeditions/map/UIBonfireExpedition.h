// An expedition in the overview at the bonfire: where they went, who went, and when they are back. There is no row for one that
// has not left yet. A tap leads to it on the map.
#pragma once
#include "engine/data/Template.h"
#include "engine/time/Interval.h"

class Button;
class Label;
class Picture;
struct Expedition;

class UIBonfireExpedition : public Component {
public:
    int expeditionIndex = 0;                        // its slot
    Needed<Picture> leaderImage, progressionBar;
    Needed<SceneObject> progressBar, completedBar;  // while they are away; once they are back
    Needed<Label> locationText, progressionText;
    Needed<SceneObject> contentAllies;
    Needed<Template> referenceAlly;                 // a picture
    Needed<Button> expeditionButton;

    FIELDS(UIBonfireExpedition, Component, expeditionIndex, leaderImage, progressionBar, progressBar, completedBar, locationText,
           progressionText, contentAllies, referenceAlly, expeditionButton)

protected:
    void OnCreate() override;
    void OnEnable() override { UpdateVisual(); }
    void OnFrame() override;

private:
    void UpdateVisual();
    void UpdateAllies(const Expedition&);
    void UpdateRemainingTime(const Expedition&);

    std::vector<Ref<Picture>> allies;
    Interval contTime{0.25f};
};
