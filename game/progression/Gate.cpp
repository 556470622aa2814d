#include "game/progression/Gate.h"
#include "game/core/RunBoard.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"
#include "game/ui/toasts/UIWarnings.h"

void Gate::FindMistakes(Mistakes& mistakes) const {
    if (auto why = JudgeQuest(quest.GetValue()); !why.empty()) mistakes.Add("quest", why);
    if (difficulty > 0 && text.IsEmpty()) mistakes.Add("text", "says which challenge is to be won");
}

bool Gate::HasLevel() const { return level.GetValue() <= 0 || TheRun().Level() >= level.GetValue(); }
bool Gate::HasQuest() const { return quest.GetValue() <= 0 || QuestManager::CurrentQuest() >= quest.GetValue(); }
bool Gate::HasWon() const { return difficulty <= 0 || ChallengeManager::GetHigherDifficultyWon(challenge) >= difficulty; }

std::string Gate::Say(const TextWith<1, 0>& usual, int number) const { return (text.IsEmpty() ? usual : text).Get(number); }

std::string Gate::GetText() const {
    if (!HasLevel()) return Say("gate.Level"_text, level.GetValue());
    if (!HasQuest()) return Say("gate.Quest"_text, quest.GetValue());
    if (!HasWon()) return text.Get(difficulty);
    if (IsBought()) return "";
    return purchaseText.IsEmpty() ? Say("gate.Purchase"_text, 0) : purchaseText.Get();
}

void Gate::Warn() const { UIWarnings::ShowWarn(GetText()); }

void Gate::Watch(const Handler<>& changed) const {
    if (level.GetValue() > 0) TheRun().currentLevel->RegisterChange(changed);
    if (quest.GetValue() > 0) QuestManager::Instance()->OnUpdateQuest.Register(changed);
    if (difficulty > 0) ChallengeManager::OnWinChallenge().Register(changed);
    if (purchase) purchase->RegisterChange(changed);
}
