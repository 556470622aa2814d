// Shows on the lost panel what would help now. A tap on an advice begins the level again and leads to its place. Who hasn't yet been
// through the two tutorials about it sees the one line that is true for everybody.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class AdviceSO;
class KV_SaveGroup;
class TutorialSet;

class UIAdvices : public Component {
public:
    Usual<TutorialSet> firstLossTutorial, equipTutorial{"EquipmentTutorial"};
    Usual<KV_SaveGroup> tutorialSave;
    Needed<SceneObject> tryWith;               // the heading
    Needed<SceneObject> otherwise;             // what is said without any advice
    std::vector<Ref<SceneObject>> panelAdvices;  // each a button with a "Picture", a "Text" and a sign that it "Leads" somewhere

    FIELDS(UIAdvices, Component, firstLossTutorial, equipTutorial, tutorialSave, tryWith, otherwise, panelAdvices)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelLose();
    bool IsSubtutorialCompleted(const TutorialSet&) const;
    void Follow(std::size_t index);

    std::vector<Ref<AdviceSO>> shown;
};
