#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestMoment.h"
#include "engine/object/Contains.h"
#include "game/progression/quests/QuestManager.h"

REGISTER(QuestMoment);

void QuestMoment::FindMistakes(Mistakes& mistakes) const {
    for (std::size_t i = 0; i < quests.size(); ++i)
        if (auto why = JudgeQuest(quests[i]); !why.empty()) mistakes.Add(fmt::format("quests/{}", i), why);
}

void QuestMoment::OnFirstFrame() { QuestManager::Instance()->OnUpdateQuest.Register(this, &QuestMoment::Check); }
void QuestMoment::Check() { if (Contains(quests, QuestManager::CurrentQuest())) onBegin.Invoke(); }
