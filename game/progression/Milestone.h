// How far a player surely is when something is asked of him. The content check compares it with what that takes, so that no quest
// and no mission waits for what is still closed.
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

    static Milestone AtLevel(int level);  // with all quests behind him that he could do by then
    void Pass(const QuestData&);          // it is done, and the next one comes

    /// When it opens, if that is later; nothing if it is open.
    std::string Judge(const TabData&) const;
    std::string Judge(const ChallengeConfiguration&) const;
    std::string Judge(const BuildingData&) const;
};
