/*
 * Checks the conditions of a gate one by one, words the first that is missing, and tells handlers
 * when one of them may have changed. A condition that is not set counts as met and is not listened
 * to. Await joins the two halves: it tests the gate, then registers the handler or removes it.
 */
#include "game/progression/Gate.h"
#include "game/core/RunBoard.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/ui/toasts/UIWarnings.h"

void Gate::FindMistakes(Mistakes& mistakes) const {
    if (auto why = JudgeQuest(quest.GetValue()); !why.empty()) mistakes.Add("quest", why);
    if (difficulty > 0 && text.IsEmpty()) mistakes.Add("text", "says which challenge is to be won");
    if (!tutorial.empty() && text.IsEmpty()) mistakes.Add("text", "says what is to be learnt");
}

bool Gate::HasLevel() const { return level.GetValue() <= 0 || TheRun().Level() >= level.GetValue(); }
bool Gate::HasQuest() const { return quest.GetValue() <= 0 || QuestManager::CurrentQuest() >= quest.GetValue(); }
bool Gate::HasLearnt() const { return tutorial.empty() || TheTutorial().completedTutorials->Contains(tutorial); }
bool Gate::HasWon() const { return difficulty <= 0 || ChallengeManager::GetHighestDifficultyWon(challenge) >= difficulty; }

std::string Gate::Say(const TextWith<1, 0>& usual, int number) const { return (text.IsEmpty() ? usual : text).Get(number); }

std::string Gate::GetText() const {
    if (!HasLevel()) return Say("gate.Level"_text, level.GetValue());
    if (!HasQuest()) return Say("gate.Quest"_text, quest.GetValue());
    // There is no usual sentence for a tutorial or a challenge, which is why FindMistakes demands
    // `text` for both.
    if (!HasLearnt() || !HasWon()) return text.Get(difficulty);
    if (IsBought()) return "";
    return purchaseText.IsEmpty() ? Say("gate.Purchase"_text, 0) : purchaseText.Get();
}

void Gate::Warn() const { UIWarnings::ShowWarn(GetText()); }

/// Registers or removes the handler. One that was registered before is still called only once.
void Gate::Listen(const Handler<>& changed, bool isOn) const {
    // Taking the handler out first lets Await run again from inside that handler without adding it
    // twice.
    auto hear = [&](auto& event) {
        event.Unregister(changed);
        if (isOn) event.Register(changed);
    };
    if (level.GetValue() > 0) hear(TheRun().currentLevel->onChange);
    if (quest.GetValue() > 0) hear(QuestManager::Instance()->OnUpdateQuest);
    if (!tutorial.empty()) hear(TheTutorial().completedTutorials->onChange);
    if (difficulty > 0) hear(ChallengeManager::OnWinChallenge());
    if (purchase) hear(purchase->onChange);
}

// With level 12 and quest 3 asked for, a player at level 12 and quest 2 keeps the handler on both
// events. Quest 3 opens the gate, and the handler is removed from both, so later levels no longer
// call it.
bool Gate::Await(const Handler<>& again) const {
    const bool isOpen = IsOpen();
    Listen(again, !isOpen);
    return isOpen;
}
