// The offline income: what the player earns while the game is closed, a sum for each interval, up to a limit. It is computed once
// when the game starts, and offered by UIOfflineIncome. Once it is collected, the next one counts from when the player leaves the
// game; until then it is kept.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/DateTime.h"
#include "game/economy/rewards/OwedAward.h"
#include "game/services/offline/OfflineIncomeCheckpoint.h"

class EnemyStatConfigurationData;
class KV_Currency;
class KV_NotificationData;
class KV_SaveGroup;
class PassiveSkillValues;

class OfflineIncomeConfiguration : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_OFF_INC_MLT_IMP;  // while active, replaces MultiplierRV
    int MultiplierRV = 2;                          // the factor for a coupon or a video
    Currency CurrencyIncome = Currency::Money;
    int StartLevelOfflineIncome = 0;
    float StartCounterAfterTimeOffline = 0;        // seconds after leaving until the income counts
    float OfflineIncomeMultiplier = 1;             // how many kills' money each interval pays
    int MaxTime = 1;                               // hours: a longer absence earns no more
    int IntervalTime = 2;                          // minutes; only whole intervals are paid

    int GetAmountMultiply() const;

    static constexpr Limit limits[] = {{"IntervalTime", {1, 1440}}, {"MaxTime", {1, 72}}};
    FIELDS(OfflineIncomeConfiguration, ConfigAsset, PS_OFF_INC_MLT_IMP, MultiplierRV, CurrencyIncome, StartLevelOfflineIncome, StartCounterAfterTimeOffline,
           OfflineIncomeMultiplier, MaxTime, IntervalTime)
};

class OfflineIncomeManager : public Component, private IOfflineIncomeCheckpointStore {
public:
    static constexpr const char* LastOfflineIncomeKey = "LastOfflineIncome";
    static constexpr const char *PendingClaimKey = "PendingOfflineIncomeClaimV1", *DamagedClaimKey = "DamagedOfflineIncomeClaim";

    Usual<OfflineIncomeConfiguration> configuration{"OfflineIncomeRates"};
    Usual<KV_SaveGroup> playerConfigs;
    Usual<PassiveSkillValues> PS_INC_IMP, PS_OFF_INC_IMP;
    Usual<EnemyStatConfigurationData> undeadMoney;  // what a kill pays
    Needed<KV_Currency> coupons;
    Usual<SharedBool> canOpenOfflineIncome;
    Usual<KV_NotificationData> offlineIncomeNotification{"WalletFull"};  // scheduled for when MaxTime is over

    double TotalBankCalculation() const;
    const std::shared_ptr<OwedAward>& Award() const { return award; }  // none while nothing is offered
    Vector3 coinsFrom{0};       // where the coins appear on the screen
    TimeSpan TimeAway() const;  // also beyond MaxTime
    /// Pays the income. True once it is paid, now or earlier. The coins appear at that position on the screen.
    bool RewardReceive(Vector3 position, int multiplier, bool byCoupon);
    double Paid() const { return paid; }  // since the game was started

    FIELDS(OfflineIncomeManager, Component, configuration, playerConfigs, PS_INC_IMP, PS_OFF_INC_IMP, undeadMoney, coupons, canOpenOfflineIncome,
           offlineIncomeNotification)

protected:
    void OnCreate() override { lastFrame = Time::SinceStart(); }
    void OnFirstFrame() override;
    void OnPause(bool isPaused) override;
    void OnFrame() override;
    void OnQuit() override { Leave(); }
    int GetOrder() const override { return -10; }

private:
    std::shared_ptr<OwedAward> MakeAward();
    bool FinishPending();
    void SetAside(const std::string& problem);
    TimeSpan SinceLastFrame() const;
    void StartCounting(DateTime from);
    void Leave();
    void Remind() const;
    Saved<OfflineIncomeClaim> MakeClaim(double reward, int multiplier, bool byCoupon);
    void SetClaimed(const OfflineIncomeClaim&);
    void Celebrate(const OfflineIncomeClaim&, Vector3 position);

    // OfflineIncomeStore.cpp: where claims and wallets are kept
    Saved<OfflineIncomeClaim> ReadClaim() override;
    std::string ReadTime() override;
    double ReadBalance(const std::string& currencyName) override;
    void WriteClaim(const Saved<OfflineIncomeClaim>&) override;
    void ApplyBalance(OfflineIncomeBalance&, bool recovering) override;
    void FlushBalances() override;
    void WriteTime(const std::string&) override;
    void ClearClaim() override;
    KV_Currency& ResolveCurrency(const std::string& name) const;

    OfflineIncomeCheckpoint checkpoint{*this};
    std::shared_ptr<OwedAward> award;
    Saved<OfflineIncomeClaim> pending;
    DateTime lastTime;
    double lastFrame = 0;  // real seconds: a hidden or sleeping game earns from then on
    TimeSpan alsoAway;     // absences too short to be offered: they count with the next one
    bool isOffered = false, isClaimed = false, isBlocked = false;  // blocked: the disk refuses a claim from an earlier start
    double paid = 0;
};
