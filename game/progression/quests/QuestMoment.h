// Calls what designers wired once one of these quests begins:
//   {"QuestMoment": {"quests": [21], "onBegin": [{"call": "@SpawnMaterialCrate.Raise"}]}}
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class QuestMoment : public Component {
public:
    std::vector<int> quests;
    CallList<> onBegin;
    FIELDS(QuestMoment, Component, quests, onBegin)
    void FindMistakes(Mistakes&) const;

protected:
    void OnFirstFrame() override;

private:
    void Check();
};
