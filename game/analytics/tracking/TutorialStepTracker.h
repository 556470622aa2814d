// Reports the steps of all tutorials to TutorialInfoTrackSO as the player goes through them: which he reached and completed, by which
// button, and to which section of the game it led him.
#pragma once
#include "engine/object/Component.h"

class Button;
class TutorialInfoTrackSO;
class TutorialSet;
class TutorialStep;

class TutorialStepTracker : public Component {
public:
    Usual<TutorialInfoTrackSO> info{"TutorialTracker"};
    FIELDS(TutorialStepTracker, Component, info)

protected:
    void OnFirstFrame() override;

private:
    void StartStep(const std::string& pack, const Ref<TutorialSet>&, const Ref<TutorialStep>&);
    void EndStep(const std::string& pack, const Ref<TutorialSet>&, const Ref<TutorialStep>&);
    void OnClick(const Button&);
    void TellAction(const char* what, const TutorialSet&, const Ref<TutorialStep>&);
    void TellClick(const std::string& button);

    Ref<SceneObject> clicked;  // the last button since a step began
    std::string screen;        // where it was clicked
};
