// What each kind of quest counts, what moves it, and how it says so. A new kind is one more row of the table in QuestGoals.cpp and
// a text "quest.Kind".
#pragma once
#include "engine/object/Ref.h"
#include <string>

class QuestData;
class QuestManager;

struct QuestGoals {
    static double Measure(const QuestManager&, const QuestData&);
    static double Target(const QuestManager&, const QuestData&);
    /// Whether he did it before there were quests. What is counted from a quest's beginning on needs to have been done once.
    static bool WasDoneEarlier(const QuestManager&, const QuestData&);
    /// It will be done as soon as it comes: a level, a strength. What is counted begins with its quest.
    static bool IsReached(const QuestManager&, const QuestData&);
    /// Lets the manager know whenever the quest may have got further, as long as the listener lives.
    static void Listen(QuestManager&, const QuestData&, const Object& listener);

    static std::string Describe(const QuestData&);                          // "Raise attack to level 15"
    static std::string GetProgress(const QuestManager&, const QuestData&);  // "12/15"
};
