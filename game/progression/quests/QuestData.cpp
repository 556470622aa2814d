/*
 * Lengthens the quest chain with ever harder copies of its repeating quests, finds the tab where a
 * quest is done, and checks the content. The check walks the chain in order and carries along what
 * the player has passed so far, so each quest is judged at the moment when it comes.
 */
#include "game/progression/quests/QuestData.h"
#include "engine/data/Registry.h"
#include "game/camp/model/BuildingData.h"
#include "game/progression/Milestone.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/ui/tabs/TabData.h"

REGISTER(QuestData);
REGISTER(QuestConfiguration);

void QuestData::FindMistakes(Mistakes& mistakes) const {
    // Stops here: without a kind the checks below have nothing to go by.
    if (QuestType == ::QuestType{-1}) return mistakes.Add("QuestType", "what does it ask for?");
    if (auto text = fmt::format("quest.{}", EnumName(QuestType)); !Statics<Texts>().Has(text))
        mistakes.Add("QuestType", fmt::format("there is no text \"{}\": players would read that name", text));
    if (QuestType == QuestType::Weapon && Weapon == WeaponSet{-1}) mistakes.Add("Weapon", "which one?");
    if (QuestType == QuestType::UpgradeBuilding && Building == CampBuilding{-1}) mistakes.Add("Building", "which one?");
}

static void Copy(QuestData& quest, QuestData& to) {
    // The outer pass collects the fields of one quest, the inner one those of the other, and the
    // fold assigns them pair by pair. A field named in FIELDS is thus copied without any change
    // here.
    auto read = [&](auto&, auto&... fields) {
        auto write = [&](auto&, auto&... copies) { ((copies = fields), ...); };
        to.ListFields(write);
    };
    quest.ListFields(read);
}

void QuestConfiguration::OnEnable() {
    constexpr std::size_t most = 1600;  // enough up to level 4000, from which on nothing grows any more
    // Gathered before the chain grows, so that the copies made below don't serve as patterns
    // themselves: they carry EachTimeMore, too.
    std::vector<Ref<QuestData>> growing;
    for (auto& quest : Quests)
        if (quest && quest->EachTimeMore > 0) growing.push_back(quest);
    for (std::size_t i = 0; !growing.empty() && Quests.size() < most; ++i) {
        auto& next = Statics<Content>().Make<QuestData>(fmt::format("Quest{}", Quests.size() + 1));
        Copy(*growing[i % growing.size()], next);
        // With two repeating quests in a chain of 100, Quest101 and Quest102 have times 1,
        // Quest103 and Quest104 times 2. Each starts from the pattern's own values: a requirement
        // of 10 with 5 more each time gives 15, then 20.
        double times = double(i / growing.size() + 1);
        next.RequirementValue = std::min(std::floor(next.RequirementValue + next.EachTimeMore * times), next.NeverAbove);
        next.Reward.Amount = std::floor(next.Reward.Amount + next.RewardEachTimeMore * times);
        Quests.emplace_back(&next);
    }
}

Ref<TabData> QuestConfiguration::GetPage(QuestType type) const {
    auto* page = Pages.Find(type);
    return page ? *page : nullptr;
}

/// Why the quest can't be done yet when it comes, or nothing: the player would be stuck in the chain.
std::string QuestConfiguration::JudgeAim(const QuestData& quest, const Milestone& at) const {
    auto page = GetPage(quest.QuestType);
    if (auto why = page ? at.Judge(*page) : ""; !why.empty()) return why;
    if (quest.QuestType == QuestType::Challenge)
        for (auto* one : Statics<Content>().All<ChallengeConfiguration>()) if (one->Type == quest.ChallengeType) return at.Judge(*one);
    if (quest.QuestType == QuestType::UpgradeBuilding)
        for (auto* one : Statics<Content>().All<BuildingData>()) if (one->Kind == quest.Building) return at.Judge(*one);
    return "";
}

/// Quests must be named after their number, so that none moves by accident.
void QuestConfiguration::FindMistakes(Mistakes& mistakes) const {
    Statics<Content>().FindLeftOut<QuestData>(Quests, "Quests", mistakes);
    Milestone at;
    for (std::size_t i = 0; i < Quests.size(); ++i) {
        if (!Quests[i]) continue;
        std::string name = fmt::format("Quest{}", i + 1), place = fmt::format("Quests/{}", i);
        if (Quests[i]->name != name) mistakes.Add(place, fmt::format("place {} belongs to \"@{}\": players' saves know quests by their number", i + 1, name));
        // Judged before the quest itself is passed, or it could seem to open what it needs.
        if (auto why = JudgeAim(*Quests[i], at); !why.empty())
            mistakes.Add(place, fmt::format("\"@{}\" can't be done when it comes: {}", Quests[i]->name, why));
        at.Pass(*Quests[i]);
    }
}

std::string JudgeQuest(int number) {
    std::size_t last = 0;
    // The longest chain decides. Without any chain the last number stays 0, and every quest from 1
    // on counts as out of reach.
    for (auto* chain : Statics<Content>().All<QuestConfiguration>()) last = std::max(last, chain->Quests.size());
    return number > int(last) ? fmt::format("nobody reaches quest {}: the last one is {}", number, last) : "";
}
