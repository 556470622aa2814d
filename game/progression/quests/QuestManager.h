// The chain of quests, of which one is current.
#pragma once
#include "engine/shared/Event.h"
#include "game/core/pools/Singleton.h"

class QuestManager : public Singleton<QuestManager> {
public:
    Event<> OnUpdateQuest;  // the reward was collected, and the next quest is current

    static int CurrentQuest();  // counts from 1

    FIELDS(QuestManager, Singleton<QuestManager>)

protected:
    int currentQuestIndex = 0;
};
