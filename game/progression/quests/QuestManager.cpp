#include "game/progression/quests/QuestManager.h"
#include "engine/data/Registry.h"

REGISTER(QuestManager);

int QuestManager::CurrentQuest() { return HasInstance() ? Instance()->currentQuestIndex + 1 : 1; }
