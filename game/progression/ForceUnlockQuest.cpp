/*
 * CheckUnlock asks a Gate for the quest and, while that is closed, leaves itself there as the
 * handler to be called again.
 */
#include "game/progression/ForceUnlockQuest.h"
#include "game/progression/quests/QuestData.h"
#include "engine/data/Registry.h"
#include "game/progression/Gate.h"

REGISTER(ForceUnlockQuest);

void ForceUnlockQuest::FindMistakes(Mistakes& mistakes) const {
    if (auto why = JudgeQuest(QuestNumber); !why.empty()) mistakes.Add("QuestNumber", why);
}

void ForceUnlockQuest::CheckUnlock() {
    if (!Unlocked() && Gate{.quest = QuestNumber}.Await({this, &ForceUnlockQuest::CheckUnlock})) Unlock();
}
