// Shows advices on the lost panel. A tap on one begins the level again and leads to the advice's page. A player who hasn't
// completed the tutorials of the first loss and of equipment gets only one, as a plain line.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class AdviceSO;
class KV_SaveGroup;
class Label;
class TutorialSet;

class UIAdvices : public Component {
public:
    Usual<TutorialSet> firstLossTutorial, equipTutorial{"EquipmentTutorial"};
    Usual<KV_SaveGroup> tutorialSave;
    Needed<SceneObject> tryWith;               // the heading
    Needed<Label> otherwise;                   // the plain line
    std::vector<Ref<SceneObject>> panelAdvices;  // each a button with a "Picture", a "Text" and a sign that it "Leads" somewhere

    FIELDS(UIAdvices, Component, firstLossTutorial, equipTutorial, tutorialSave, tryWith, otherwise, panelAdvices)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelLose();
    bool IsSubtutorialCompleted(const TutorialSet&) const;
    void Follow(std::size_t index);
    void Lead(const AdviceSO&);

    std::vector<Ref<AdviceSO>> shown;
    std::unique_ptr<Object> hook;  // hears when the player has come to the advice's page
};
