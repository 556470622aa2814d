/*
 * Runs a list of calls when one of the listed quests becomes current, and can repeat them at each
 * start through a saved flag.
 */
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestMoment.h"
#include "engine/object/Contains.h"
#include "game/progression/quests/QuestManager.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(QuestMoment);

void QuestMoment::FindMistakes(Mistakes& mistakes) const {
    for (std::size_t i = 0; i < quests.size(); ++i)
        if (auto why = JudgeQuest(quests[i]); !why.empty()) mistakes.Add(fmt::format("quests/{}", i), why);
}

std::string QuestMoment::GetKey() const { return "Due_" + GetObject().name; }

void QuestMoment::OnFirstFrame() {
    QuestManager::Instance()->OnUpdateQuest.Register(this, &QuestMoment::Check);
    if (!until) return;
    until->Register(this, [this] { if (questSave->Get(GetKey(), false)) questSave->Set(GetKey(), false); });
    if (questSave->Get(GetKey(), false)) onBegin.Invoke();
}

void QuestMoment::Check() {
    if (!Contains(quests, QuestManager::CurrentQuest())) return;
    // Saved before the calls, because they may raise the awaited event at once, and its handler
    // clears only a flag that is already set.
    if (until) questSave->Set(GetKey(), true);
    onBegin.Invoke();
}
