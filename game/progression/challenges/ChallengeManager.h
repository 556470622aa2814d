// Leads the player through a challenge: once the entry is paid, the challenge's place is loaded and its level played; won or
// lost, the road is loaded again where the player left it, and the challenges' page opens. Other code uses it like this:
//
//   ChallengeManager::OnWinChallenge().Register(this, &QuestManager::Refresh);  // its kind, and the difficulty
//   ChallengeManager::GetHighestDifficultyWon(ChallengeType::BossRush)
//   ChallengeManager::EarnStoreKey(ChallengeType::BankStorm, 3);
#pragma once
#include "engine/data/Template.h"
#include "game/core/pools/Singleton.h"
#include "game/level/LevelShared.h"
#include "game/progression/challenges/ChallengeConfiguration.h"

class KV_NotificationData;
class TabData;

class ChallengeManager : public Singleton<ChallengeManager> {
public:
    Usual<ChallengesConfiguration> configuration{"Challenges"};
    Usual<TabData> challengeTab{"ChallengesTab"};
    Usual<KV_NotificationData> challengeNotification{"KeysAreBack"};  // scheduled for the next day's keys when the player leaves the game

    Usual<SharedInt> challengeDifficulty;  // of the challenge that is played

    // ---- what it listens to
    Usual<SharedVoidEvent> askToLeave;

    // ---- what it says
    Usual<SharedVoidEvent> onChallengeBegins;  // parts of the screen hide from now until onEndChallengeScreen

    KV_ObserverEvent<Ref<ChallengeConfiguration>> OnUseKey;
    KV_ObserverEvent<Ref<ChallengeConfiguration>, int> OnEarnKey;

    /// Raised once for each win, after it was saved, with the difficulty.
    static Event<ChallengeType, int>& OnWinChallenge();
    static int GetHighestDifficultyWon(ChallengeType);  // 0: none yet
    static void EarnStoreKey(ChallengeType, int amount);

    void EnterChallenge(const Ref<ChallengeConfiguration>&, std::function<void()> afterCouponOrVideo);
    TimeSpan GetTimeToKeys() const;  // until used keys come back, for the notification; zero if none was used
    std::string GetChallengeConfirmText(const ChallengeConfiguration&) const;

    FIELDS(ChallengeManager, Singleton<ChallengeManager>, configuration, challengeTab, challengeNotification, challengeDifficulty, askToLeave,
           onChallengeBegins)

protected:
    void OnFirstFrame() override;
    void OnPause(bool isPaused) override;

private:
    void PrepareChallenges();
    void OnLevel();

    void AskToLeave();
    void GiveUp();
    void SetPhase(ChallengePhase);
    void Begin(const Ref<ChallengeConfiguration>&);
    void OnPlaceReady();
    void Win();
    void Lose();
    void End(const char* how);
    void Reopen();
    void Report(const char* what) const;

    Ref<ChallengeConfiguration> currentChallenge;
};
