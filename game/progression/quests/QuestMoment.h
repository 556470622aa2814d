// Makes the calls of onBegin when one of certain quests begins:
//   {"QuestMoment": {"quests": [21], "onBegin": [{"call": "@SpawnMaterialCrate.Raise"}], "until": "@OnCollectCrate"}}
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"

class KV_SaveGroup;

class QuestMoment : public Component {
public:
    std::vector<int> quests;
    CallList<> onBegin;
    Ref<SharedVoidEvent> until;  // what must follow from the calls: until it was raised, each start of the game makes them again
    Usual<KV_SaveGroup> questSave{"QuestsSave"};
    FIELDS(QuestMoment, Component, quests, onBegin, until, questSave)
    void FindMistakes(Mistakes&) const;

protected:
    void OnFirstFrame() override;

private:
    void Check();
    std::string GetKey() const;
};
