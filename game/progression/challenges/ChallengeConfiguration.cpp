/*
 * Decides which difficulties of a challenge are open, whether the challenge itself is, and what a
 * win pays. The chosen difficulty lives in the preferences, while the opened ones and the best win
 * are read from the save group. The award follows from the chosen difficulty, so GetAwardValue,
 * the reward texts and PayWin agree as long as that stays the same. The lock is not stored here
 * but asked anew from gates and ForceUnlock.
 */
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/gates/ForceUnlock.h"
#include "game/economy/rewards/Worth.h"
#include "game/progression/Gate.h"
#include "game/core/library/Utility.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/rewards/AwardCustomFormula.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/run/LevelMultiplierManager.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(ChallengeConfiguration);
REGISTER(ChallengesConfiguration);
REGISTER_AS(SharedEvent<Ref<ChallengeConfiguration>>, ChallengeEvent);

// The name is part of the key: a renamed challenge no longer finds its chosen difficulty and
// starts again at 1.
std::string ChallengeConfiguration::GetKey(std::string_view format) const { return fmt::format(fmt::runtime(format), Utility::ToUpper(Name)); }
static constexpr std::string_view difficultyKey = "LAST_DIFFICULTY_CHALLENGE_{0}";

void ChallengeConfiguration::OnEnable() {
    challengeDifficulty = Preferences::Hidden().GetInt(GetKey(difficultyKey), 1);
}

void ChallengeConfiguration::OnDisable() {
    OnUseKey.Reset();
    OnEarnKey.Reset();
}

// ---- difficulty

int ChallengeConfiguration::HiggerWon() const { return Save->Get("HiggerWon", 0); }

// Takes the further of what was opened and what the best win opens. With 1 opened and 7 won, that
// is 8; with 150 of 150 won, 151 is cut back to 150. FirstDifficultyUnlocked is the floor, even
// where the save holds less.
int ChallengeConfiguration::GetMaxDifficulty() const {
    int opened = Save->Get("LevelUnlocked", FirstDifficultyUnlocked);
    int afterBest = std::clamp(HiggerWon(), 0, MaxDifficulty) + 1;
    int hardest = std::max(opened, afterBest);
    return hardest < FirstDifficultyUnlocked ? FirstDifficultyUnlocked : std::min(hardest, MaxDifficulty);
}

/// Does nothing during the challenge's battle, which a reminder may interrupt with this page: its award depends on the difficulty.
void ChallengeConfiguration::ChangeDifficulty(int delta) {
    if (Current() == this) return;
    // The lower bound is applied last, so MinDifficulty wins if the hardest open difficulty lies
    // below it; std::clamp would not allow such bounds.
    challengeDifficulty = std::max(MinDifficulty, std::min(challengeDifficulty + delta, GetMaxDifficulty()));
    Preferences::Hidden().SetInt(GetKey(difficultyKey), challengeDifficulty);
}

void ChallengeConfiguration::OnWinChallenge(int difficulty) {
    if (difficulty < MinDifficulty || difficulty > MaxDifficulty) return;
    int next = std::max(GetMaxDifficulty(), std::min(difficulty + 1, MaxDifficulty));
    // Only real progress is saved and lights the red dot. With 4 opened and nothing harder won, a
    // win at 2 gives `next` = 4 and ends here; a win at 4 opens 5.
    if (next <= Save->Get("LevelUnlocked", FirstDifficultyUnlocked)) return;
    Save->Set("LevelUnlocked", next);
    KV_AlertManager::AddAlert(Alert + "/Next");
}

// ---- lock

static Gate GateOfLevel(int level) { return {.level = level}; }
static Gate GateOfQuest(int quest) { return {.quest = quest}; }

bool ChallengeConfiguration::IsLocked() const {
    // Init comes before Unlocked() is asked, as the forced opening has to be watching its
    // condition by then. It can replace level, quest and tutorial together.
    if (ForceUnlock) ForceUnlock->Init();
    if (GateOfLevel(LevelUnlock).IsOpen() && GateOfQuest(QuestUnlock).IsOpen() && !TutorialLocked()) return false;
    return !ForceUnlock || !ForceUnlock->Unlocked();
}

bool ChallengeConfiguration::TutorialLocked() const { return TutorialUnlock && !Gate{.tutorial = TutorialCompletedUnlock}.IsOpen(); }

std::string ChallengeConfiguration::GetLockedText() const {
    std::string level = GateOfLevel(LevelUnlock).GetText(), quest = GateOfQuest(QuestUnlock).GetText();
    // An open gate has no text, so two empty ones leave only the tutorial to name.
    if (level.empty() && quest.empty()) return WarnTutorialLocked.Get();
    return level + (level.empty() || quest.empty() ? "" : " + ") + quest;
}

// The free part stops at 0, so that more used keys than MaxKeys do not eat into the extra ones.
// With 3 extra keys and 1 of 2 free ones used, the result is 4.
int ChallengeConfiguration::CountKeys() const { return StoreKey() + std::max(0, MaxKeys - KeysUsed()); }

// ---- award

/// Rounds up, so that the second difficulty of a boss rush already pays more than the first.
double ChallengeConfiguration::GetAwardValue() const {
    // Without a formula, a base of 100 and a coefficient of 1.5 give 100 at difficulty 1 and 225
    // at difficulty 3, before Worth::Today and the rounding.
    double award = CustomFormula && Formula ? Formula->GetValue(challengeDifficulty)
                                            : BaseAward.Value * std::pow(AwardCoefficient, float(challengeDifficulty - 1));
    return std::ceil(Worth::Today(BaseAward.Currency, award));
}

std::string ChallengeConfiguration::GetRewardTextNoEmoji(bool doubleReward) const {
    if (BaseAward.Type != AwardType::Currency) return "";
    return KV_KiloFormat::FormatNumberNoCase(GetAwardValue() * (doubleReward ? 2 : 1));
}

std::string ChallengeConfiguration::GetRewardText(bool doubleReward) const {
    if (BaseAward.Type != AwardType::Currency) return "";
    return GameBoxHelper::GetEmoji(BaseAward.Currency) + GetRewardTextNoEmoji(doubleReward);
}

void ChallengeConfiguration::PayWin() {
    // Reads the chosen difficulty at the moment of paying, which is why ChangeDifficulty must not
    // move it during the battle.
    if (BaseAward.Type == AwardType::Currency) challengeMultiplierManager->PayWin(BaseAward.Currency, GetAwardValue());
}

void ChallengeConfiguration::CollectAward(Vector3 dropPosition, bool doubleReward) {
    // Doubling changes only the number passed for the drops, 30 instead of 15.
    if (BaseAward.Type == AwardType::Currency) GameBoxHelper::GetCurrency(BaseAward.Currency)->EarnInDrops(0, doubleReward ? 30 : 15, dropPosition);
}

// ---- all challenges

Ref<ChallengeConfiguration> ChallengesConfiguration::Find(ChallengeType type) const {
    // The first challenge of the type wins; callers have to expect null if there is none.
    for (auto& challenge : Challenges)
        if (challenge->Type == type) return challenge;
    return nullptr;
}
