/*
 * Works out how far the quest chains bring a player by a given level, and compares the locks of
 * tabs, challenges and buildings with that. AtLevel plays the quests through with Pass; the Judge
 * methods read level and quest from each kind of feature and leave the comparison to JudgeGate. An
 * empty answer means that nothing is in the way.
 */
#include "game/progression/Milestone.h"
#include "engine/data/Content.h"
#include "game/camp/model/BuildingData.h"
#include "game/progression/ForceUnlockQuest.h"
#include "game/progression/LockLevel.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/progression/quests/QuestData.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"

void Milestone::Pass(const QuestData& done) {
    // A level quest with the value 5 leaves the player at level 6 at least; other quests only
    // advance the count.
    if (done.QuestType == QuestType::Level) level = std::max(level, Saturate<int>(done.RequirementValue) + 1);
    ++quest;
}

Milestone Milestone::AtLevel(int level) {
    Milestone reached;
    for (auto* chain : Statics<Content>().All<QuestConfiguration>())
        for (auto& quest : chain->Quests) {
            Milestone next = reached;
            if (quest) next.Pass(*quest);
            // For AtLevel(6), a level quest with the value 6 would need level 7, so it stays
            // undone and ends its chain. `next` is a copy, so `reached` keeps the state before it.
            if (next.level > level) break;
            reached = next;
        }
    reached.level = level;
    return reached;
}

static std::string JudgeGate(const Milestone& at, const std::string& name, int level, int quest, const Ref<ForceUnlock>& force) {
    auto* byQuest = dynamic_cast<ForceUnlockQuest*>(force.Get());
    // Level and quest must both be reached, while a ForceUnlockQuest opens the feature by its
    // quest alone.
    if ((level <= at.level && quest <= at.quest) || (byQuest && byQuest->QuestNumber <= at.quest)) return "";
    return level > at.level ? fmt::format("\"@{}\" opens at level {}", name, level) : fmt::format("\"@{}\" opens with quest {}", name, quest);
}

std::string Milestone::Judge(const TabData& tab) const {
    if (auto& lock = tab.LockedButton) {
        Gate gate = lock->GetGate();
        if (auto why = JudgeGate(*this, tab.name, gate.level.GetValue(), gate.quest.GetValue(), lock->forceUnlock); !why.empty()) return why;
    }
    return tab.MainSubtab ? Judge(*tab.MainSubtab) : "";
}

std::string Milestone::Judge(const ChallengeConfiguration& challenge) const {
    return JudgeGate(*this, challenge.name, challenge.LevelUnlock, challenge.QuestUnlock, challenge.ForceUnlock);
}

std::string Milestone::Judge(const BuildingData& building) const {
    auto* lock = dynamic_cast<LockLevel*>(building.Lock.Get());
    return lock ? JudgeGate(*this, building.name, lock->Level, 0, nullptr) : "";
}
