// The kinds of quests (QuestType): how each measures its progress, which events change it, and how it is put into words. A new
// kind is one more row of the table in QuestGoals.cpp and a text "quest.Kind".
#pragma once
#include "engine/object/Ref.h"
#include <string>

class QuestData;
class QuestManager;

struct QuestGoals {
    static double Measure(const QuestManager&, const QuestData&);
    static double Target(const QuestManager&, const QuestData&);
    /// For players from before there were quests: whether they have met this quest already. Where a quest counts from its
    /// beginning on, having done the thing once is enough.
    static bool WasDoneEarlier(const QuestManager&, const QuestData&);
    /// Whether a later quest will be done as soon as it comes. Never true for quests that count only from their beginning on.
    static bool IsReached(const QuestManager&, const QuestData&);
    /// Tells the manager whenever the quest's progress may have changed, for as long as the listener lives.
    static void Listen(QuestManager&, const QuestData&, const Object& listener);

    static std::string Describe(const QuestData&);                          // "Raise attack to level 15"
    static std::string GetProgress(const QuestManager&, const QuestData&);  // "12/15"
};
