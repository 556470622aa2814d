#include "game/progression/quests/QuestData.h"
#include "engine/data/Registry.h"

REGISTER(QuestData);
REGISTER(QuestConfiguration);

void QuestData::FindMistakes(Mistakes& mistakes) const {
    if (QuestType == ::QuestType{-1}) mistakes.Add("QuestType", "what does it ask for?");
    if (QuestType == QuestType::Weapon && Weapon == WeaponSet{-1}) mistakes.Add("Weapon", "which one?");
    if (QuestType == QuestType::UpgradeBuilding && Building == CampBuilding{-1}) mistakes.Add("Building", "which one?");
}

/// A quest is named after its number, so that none moves by accident.
void QuestConfiguration::FindMistakes(Mistakes& mistakes) const {
    if (Quests.empty()) mistakes.Add("Quests", "there must be at least one");
    Statics<Content>().FindLeftOut<QuestData>(Quests, "Quests", mistakes);
    for (std::size_t i = 0; i < Quests.size(); ++i)
        if (std::string name = fmt::format("Quest{}", i + 1); Quests[i] && Quests[i]->name != name)
            mistakes.Add(fmt::format("Quests/{}", i), fmt::format("place {} belongs to \"@{}\": players' saves know quests by their number", i + 1, name));
}

std::string JudgeQuest(int number) {
    std::size_t last = 0;
    for (auto* chain : Statics<Content>().All<QuestConfiguration>()) last = std::max(last, chain->Quests.size());
    return number > int(last) ? fmt::format("nobody reaches quest {}: the last one is {}", number, last) : "";
}
