#include "game/progression/ForceUnlockQuest.h"
#include "game/progression/quests/QuestData.h"
#include "engine/data/Registry.h"

REGISTER(ForceUnlockQuest);

void ForceUnlockQuest::FindMistakes(Mistakes& mistakes) const {
    if (auto why = JudgeQuest(QuestNumber); !why.empty()) mistakes.Add("QuestNumber", why);
}

void ForceUnlockQuest::OnInit() {
    CheckUnlock();
    if (!Unlocked()) GetGate().Watch({this, &ForceUnlockQuest::CheckUnlock});
}

void ForceUnlockQuest::CheckUnlock() {
    if (!Unlocked() && GetGate().IsOpen()) Unlock();
}
