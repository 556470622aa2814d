// How the scripted player plays challenges: he tries the hardest open difficulty, but never twice at the same level of the road
// if he lost it, and lets some time pass before the next challenge.
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "game/core/RunBoard.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/level/BattleBoard.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/challenges/UIChallenge.h"
#include "game/progression/challenges/UIChallenges.h"
#include "game/progression/challenges/UIEndChallengePanel.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"
#include <map>

static Button* FindYes() {
    auto* page = TheWorld().Find<UIChallenges>();
    return page && page->IsOpen() ? Hand::FindButton("Yes") : nullptr;
}

struct LostChallenges {
    std::map<const ChallengeConfiguration*, int> atLevel;  // the level of the road at which he lost the hardest open difficulty
};

static int ChooseFor(const ChallengeConfiguration& challenge) {
    auto& lost = Statics<LostChallenges>().atLevel;
    auto manager = ChallengeManager::Instance();
    bool isLatest = TheBattle().currentChallenge->GetValue().Get() == &challenge && manager->challengeDifficulty->GetValue() == challenge.GetMaxDifficulty();
    if (isLatest && challenge.HiggerWon() < challenge.GetMaxDifficulty()) lost[&challenge] = TheRun().Level();
    bool isTooHard = lost.contains(&challenge) && lost[&challenge] == TheRun().Level();
    return std::max(challenge.GetMinDifficulty(), challenge.GetMaxDifficulty() - isTooHard);
}

static bool ChooseDifficulty(Hand& hand) {
    auto* page = TheWorld().Find<UIChallenges>();
    if (!page || !page->IsOpen() || FindYes()) return false;
    for (auto* card : TheWorld().FindAll<UIChallenge>()) {
        int wanted = ChooseFor(*card->Challenge()), shown = card->Challenge()->ChallengeDifficulty();
        if (!card->Challenge()->IsLocked() && shown != wanted && hand.Tap((shown < wanted ? card->nextButton : card->prevButton)->GetObject())) return true;
    }
    return false;
}

/// Enters the challenge that the quest asks for, unless he has lost its hardest open difficulty at this level of the road: an easier one
/// wouldn't help.
static bool EnterForQuest(Hand& hand) {
    auto quest = QuestManager::FindOpen(QuestType::Challenge);
    auto* page = TheWorld().Find<UIChallenges>();
    if (!quest || !page || !page->IsOpen() || FindYes()) return false;
    return std::ranges::any_of(TheWorld().FindAll<UIChallenge>(), [&](auto* card) {
        auto& challenge = *card->Challenge();
        bool isWanted = challenge.Type == quest->ChallengeType && challenge.GetState() == UIStateChallenge::Normal;
        return isWanted && ChooseFor(challenge) == challenge.GetMaxDifficulty() && hand.Tap(card->enterButton->GetObject());
    });
}

static bool AcceptChallenge(Hand& hand) {
    Button* yes = FindYes();
    return yes && hand.Tap(yes->GetObject());
}

/// He wouldn't find this button by himself: it neither has a calling colour nor a red dot, and the road behind it is in view.
static bool TakeMultiplied(Hand& hand) {
    auto* end = TheWorld().Find<UIEndChallengePanel>();
    return end && hand.Tap(end->buttonChallengeMultiplier->GetObject());
}

static const PlayerMove chooseDifficulty("chooses how hard a challenge shall be", 0.5f, ChooseDifficulty);
static const PlayerMove enterForQuest("enters the challenge that the quest asks for", 90, EnterForQuest);
static const PlayerMove acceptChallenge("enters a challenge", 90, AcceptChallenge);
static const PlayerMove takeMultiplied("takes what a challenge brought many times over", 2, TakeMultiplied);
