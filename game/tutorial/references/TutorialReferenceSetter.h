// Publishes an element of its screen under a name, so that a tutorial or the pointing hand finds it:
//   {"use": "StatButton", "TutorialReferenceSetter": {"tutorialReference": "@AttackButton"}}
#pragma once
#include "engine/object/Component.h"

class TutorialReference;

class TutorialReferenceSetter : public Component {
public:
    Needed<TutorialReference> tutorialReference;
    bool autoReference = true;         // its own object
    Ref<SceneObject> objectReference;  // else this one
    FIELDS(TutorialReferenceSetter, Component, tutorialReference, autoReference, objectReference)

protected:
    void OnCreate() override;
};
