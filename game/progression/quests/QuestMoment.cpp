#include "game/progression/quests/QuestMoment.h"
#include "engine/object/Contains.h"
#include "game/progression/quests/QuestManager.h"

REGISTER(QuestMoment);

void QuestMoment::OnFirstFrame() { QuestManager::Instance()->OnUpdateQuest.Register(this, &QuestMoment::Check); }
void QuestMoment::Check() { if (Contains(quests, QuestManager::CurrentQuest())) onBegin.Invoke(); }
