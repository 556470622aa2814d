// An expedition's row in the window of the camp's bonfire: its city, its team, and when the team is back. Hidden until the
// expedition has left. A tap opens it on the map.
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
    Needed<SceneObject> progressBar, completedBar;  // shown while the team is away; once it is back
    Needed<Label> locationText, progressionText;
    Needed<SceneObject> contentAllies;
    Needed<Template> referenceAlly;                 // a Picture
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
