// How far a player has surely come when a quest or a mission begins. The content check compares that with what the task needs, so
// that none asks for a feature that is still closed.
//
//   if (auto why = Milestone::AtLevel(6).Judge(tab); !why.empty()) mistakes.Add("missions", why);  // "@MapTab" opens at level 50
#pragma once
#include <string>

class BuildingData;
class ChallengeConfiguration;
class QuestData;
class TabData;

struct Milestone {
    int level = 1, quest = 1;

    static Milestone AtLevel(int level);  // at that level, with all quests done that can be done by then
    void Pass(const QuestData&);          // this quest is done, and the next one begins

    /// Says when the feature opens, if that is later; empty if it is open at this milestone.
    std::string Judge(const TabData&) const;
    std::string Judge(const ChallengeConfiguration&) const;
    std::string Judge(const BuildingData&) const;
};
