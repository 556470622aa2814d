// A challenge: a level of its own that pays one large award. The player enters it with a key and chooses how hard it shall be; each
// win opens the next difficulty. The asset has all there is to say about it, and keeps its keys and what was won.
// ChallengeManager leads through the battle, and is whom others ask. Data: content/progression/challenges/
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

/// What the next entry would be paid with.
enum class UIStateChallenge { Normal, RV, Off };  // a key; a coupon or a video; nothing
NAMES(UIStateChallenge, Normal, RV, Off)

class ChallengeConfiguration : public ChallengeLevel {
public:
    Ref<Template> Card;         // how the page shows it
    ::RewardRequest RewardRequest = ::RewardRequest::BossRushAccess;
    std::string Alert;          // the path of its red dots
    Needed<KV_SaveGroup> Save;
    int MaxKeys = 2;            // free ones, each day
    LocalizedString freeLocalized = "ui.Free"_text;  // with a coupon

    int LevelUnlock = 0, QuestUnlock = 0;
    bool TutorialUnlock = false;            // only after TutorialCompletedUnlock, too
    std::string TutorialCompletedUnlock;
    LocalizedString WarnTutorialLocked;     // when nothing else is missing
    Ref<::ForceUnlock> ForceUnlock;
    int FirstDifficultyUnlocked = 1, MinDifficulty = 1, MaxDifficulty = 150;

    Award BaseAward;            // only currencies are paid
    bool CustomFormula = false; // else each difficulty pays that many times the one before
    float AwardCoefficient = 1;
    Ref<AwardCustomFormula> Formula;

    Usual<LevelMultiplierManager> challengeMultiplierManager{"ChallengeMultipliers"};  // pays it

    KV_ObserverEvent<Ref<ChallengeConfiguration>> OnUseKey;        // an extra one
    KV_ObserverEvent<Ref<ChallengeConfiguration>, int> OnEarnKey;  // so many extra ones

    // ---- difficulty
    int GetMinDifficulty() const { return MinDifficulty; }
    int GetMaxDifficulty() const;  // the hardest one that is open
    void ChangeDifficulty(int delta);
    int HiggerWon() const;
    void OnWinChallenge(int difficulty);  // opens the next one

    // ---- keys and entry
    int KeysUsed() const;
    int StoreKey() const;
    int UsedRVs() const;
    UIStateChallenge GetState() const;
    CouponOrVideo GetEntryWithoutKey() const;
    std::string GetPriceText() const;
    bool InCooldown() const;
    void BuyEnter(std::function<void()> afterCouponOrVideo);
    void EarnKey();                 // gives a free one back
    void EarnStoreKey(int amount);
    void DailyEarnKey();            // if a day has passed since the last ones came
    TimeSpan TimeLeftToObtain() const;

    // ---- lock
    bool IsLocked() const;
    bool TutorialLocked() const;
    std::string GetLockedText() const;
    int CountKeys() const;  // free ones and bought ones
    void CallPlayer(const Mark&) const;

    // ---- award
    double GetAwardValue() const;
    std::string GetRewardText(bool doubleReward) const;
    std::string GetRewardTextNoEmoji(bool doubleReward) const;
    void PayWin();
    void CollectAward(Vector3 dropPosition, bool doubleReward);  // drops that show it all

    FIELDS(ChallengeConfiguration, ChallengeLevel, Card, RewardRequest, Alert, Save, MaxKeys, LevelUnlock, QuestUnlock, TutorialUnlock,
           TutorialCompletedUnlock, WarnTutorialLocked, ForceUnlock, FirstDifficultyUnlocked, MinDifficulty,
           MaxDifficulty, freeLocalized, BaseAward, CustomFormula, AwardCoefficient, Formula,
           challengeMultiplierManager)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::string GetKey(std::string_view format) const;  // with its name in capitals
    std::string GetEmoji() const;
    bool HasFreeKey() const { return KeysUsed() < MaxKeys; }
    void UseKey();
    void UseStoreKey();
    void StartChallenge(bool isPaidFor);
    Period GetDay() const;
    void DailyReset();
};

/// All of them, in the order of the page.
class ChallengesConfiguration : public ConfigAsset {
public:
    static constexpr const char* alert = "Missions/Challenges";  // the path of the page's red dot; theirs lie below it

    TextWith<1, 0> TextConfirmPopup;                  // {0}: the challenge's name
    LocalizedString TextLeave, TextLeaveAbout, TextStay;  // in the middle of one
    std::vector<Ref<ChallengeConfiguration>> Challenges;

    Ref<ChallengeConfiguration> Find(ChallengeType) const;

    FIELDS(ChallengesConfiguration, ConfigAsset, TextConfirmPopup, TextLeave, TextLeaveAbout, TextStay, Challenges)
};
