// Leads through a challenge: once it is paid for, the level run plays the challenge's level in its own place; won or lost, the road
// is loaded again where the player stood, and the page opens. Others ask it:
//
//   ChallengeManager::OnWinChallenge().Register(this, &QuestManager::Refresh);  // its kind, and the difficulty
//   ChallengeManager::GetHigherDifficultyWon(ChallengeType::BossRush)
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
    Usual<KV_NotificationData> challengeNotification{"KeysAreBack"};  // for the next day's keys, when the player goes

    Usual<SharedInt> challengeDifficulty;  // of the one that is played

    // ---- what it listens to
    Usual<SharedVoidEvent> askToLeave;

    // ---- what it says
    Usual<SharedVoidEvent> onChallengeBegins;  // until onEndChallengeScreen some of the screen hides

    KV_ObserverEvent<Ref<ChallengeConfiguration>> OnUseKey;
    KV_ObserverEvent<Ref<ChallengeConfiguration>, int> OnEarnKey;

    /// Told once for each win, after it was stored.
    static Event<ChallengeType, int>& OnWinChallenge();
    static int GetHigherDifficultyWon(ChallengeType);  // 0: none yet
    static void EarnStoreKey(ChallengeType, int amount);

    void EnterChallenge(const Ref<ChallengeConfiguration>&, std::function<void()> afterCouponOrVideo);
    TimeSpan GetTimeToKeys() const;  // for which the player is called; none if he has used none of them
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
