// A challenge: a level of its own that pays one large award. The player enters it with a key and chooses the difficulty; each win
// opens the next one. This asset holds all data of a challenge, and saves its keys and the difficulties won. ChallengeManager
// leads the player through the battle, and answers other code. Data: content/progression/challenges/
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/time/DateTime.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/economy/types.h"
#include "game/level/run/ChallengeLevel.h"
#include <functional>

class AwardCustomFormula;
class ChallengeConfiguration;
class ForceUnlock;
class KV_SaveGroup;
class LevelMultiplierManager;
class Mark;
class Period;

using ChallengeEvent = SharedEvent<Ref<ChallengeConfiguration>>;

/// What the next entry would cost.
enum class UIStateChallenge { Normal, RV, Off };  // a key; a coupon or a video; the player has none of them
NAMES(UIStateChallenge, Normal, RV, Off)

class ChallengeConfiguration : public ChallengeLevel {
public:
    Ref<Template> Card;         // the challenge on the challenges' page
    ::RewardRequest RewardRequest = ::RewardRequest::BossRushAccess;
    std::string Alert;          // the path of its red dots
    Needed<KV_SaveGroup> Save;
    int MaxKeys = 2;            // free ones, each day
    LocalizedString freeLocalized = "ui.Free"_text;  // the price where a coupon pays

    int LevelUnlock = 0, QuestUnlock = 0;
    bool TutorialUnlock = false;            // also needs the tutorial TutorialCompletedUnlock
    std::string TutorialCompletedUnlock;
    LocalizedString WarnTutorialLocked;     // shown when only the tutorial is missing
    Ref<::ForceUnlock> ForceUnlock;
    int FirstDifficultyUnlocked = 1;  // the hardest difficulty that is open from the start
    int MinDifficulty = 1, MaxDifficulty = 150;

    Award BaseAward;            // only currencies are paid
    bool CustomFormula = false; // whether Formula says the award; else each difficulty pays AwardCoefficient times the one before
    float AwardCoefficient = 1;
    Ref<AwardCustomFormula> Formula;

    Usual<LevelMultiplierManager> challengeMultiplierManager{"ChallengeMultipliers"};  // pays the award

    KV_ObserverEvent<Ref<ChallengeConfiguration>> OnUseKey;        // an extra key was used
    KV_ObserverEvent<Ref<ChallengeConfiguration>, int> OnEarnKey;  // that many extra keys were earned

    // ---- difficulty
    int GetMinDifficulty() const { return MinDifficulty; }
    int GetMaxDifficulty() const;  // the hardest difficulty that is open
    void ChangeDifficulty(int delta);
    int HiggerWon() const;         // the hardest difficulty that the player has won; 0: none yet
    void OnWinChallenge(int difficulty);  // opens the next difficulty

    // ---- keys and entry
    int KeysUsed() const;  // free keys used today
    int StoreKey() const;  // extra keys, from the store and from rewards
    int UsedRVs() const;
    UIStateChallenge GetState() const;
    CouponOrVideo GetEntryWithoutKey() const;
    std::string GetPriceText() const;
    bool InCooldown() const;
    void BuyEnter(std::function<void()> afterCouponOrVideo);
    void EarnKey();                 // gives back the key of an entry that is lost
    void EarnStoreKey(int amount);
    void DailyEarnKey();            // returns all free keys if a day has passed
    TimeSpan TimeLeftToObtain() const;  // until the free keys return

    // ---- lock
    bool IsLocked() const;
    bool TutorialLocked() const;
    std::string GetLockedText() const;
    int CountKeys() const;  // free and extra keys
    void CallPlayer(const Mark&) const;  // lights its red dot: see KV_AlertManager::OnAsk

    // ---- award
    double GetAwardValue() const;
    std::string GetRewardText(bool doubleReward) const;
    std::string GetRewardTextNoEmoji(bool doubleReward) const;
    void PayWin();  // pays the award into the wallet, with the factor that the player has bought
    void CollectAward(Vector3 dropPosition, bool doubleReward);  // only shows drops: PayWin has paid

    FIELDS(ChallengeConfiguration, ChallengeLevel, Card, RewardRequest, Alert, Save, MaxKeys, LevelUnlock, QuestUnlock, TutorialUnlock,
           TutorialCompletedUnlock, WarnTutorialLocked, ForceUnlock, FirstDifficultyUnlocked, MinDifficulty,
           MaxDifficulty, freeLocalized, BaseAward, CustomFormula, AwardCoefficient, Formula,
           challengeMultiplierManager)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::string GetKey(std::string_view format) const;  // puts the challenge's name, in capitals, into a key of the preferences
    std::string GetEmoji() const;
    bool HasFreeKey() const { return KeysUsed() < MaxKeys; }
    void UseKey();
    void UseStoreKey();
    void StartChallenge(bool isPaidFor);
    Period GetDay() const;
    void DailyReset();
};

/// All challenges, in the order of their page.
class ChallengesConfiguration : public ConfigAsset {
public:
    static constexpr const char* alert = "Missions/Challenges";  // the path of the page's red dot; those of the challenges lie below it

    TextWith<1, 0> TextConfirmPopup;                  // {0}: the challenge's name
    LocalizedString TextLeave, TextLeaveAbout, TextStay;  // for the question whether to leave a challenge
    std::vector<Ref<ChallengeConfiguration>> Challenges;

    Ref<ChallengeConfiguration> Find(ChallengeType) const;

    FIELDS(ChallengesConfiguration, ConfigAsset, TextConfirmPopup, TextLeave, TextLeaveAbout, TextStay, Challenges)
};
