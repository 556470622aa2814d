// Calls what designers wired once one of these quests begins:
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
    Ref<SharedVoidEvent> until;  // what has to come of it: a game that ends before calls again at its next start
    Usual<KV_SaveGroup> questSave{"QuestsSave"};
    FIELDS(QuestMoment, Component, quests, onBegin, until, questSave)
    void FindMistakes(Mistakes&) const;

protected:
    void OnFirstFrame() override;

private:
    void Check();
    std::string GetKey() const;
};
