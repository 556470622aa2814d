#include "game/services/offline/OfflineIncomeManager.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Log.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/save/KV_SaveGroup.h"
#include "game/save/KV_SaveService.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"
#include <cmath>

REGISTER(OfflineIncomeConfiguration);
REGISTER(OfflineIncomeManager);

int OfflineIncomeConfiguration::GetAmountMultiply() const {
    return PS_OFF_INC_MLT_IMP && PS_OFF_INC_MLT_IMP->Active() ? std::max(1, int(PS_OFF_INC_MLT_IMP->X())) : MultiplierRV;
}

// ---- the amount

void OfflineIncomeManager::OnFirstFrame() {
    canOpenOfflineIncome->SetValue(false);
    DateTime now = InternetTimeHelper::TimeStartGame();
    isBlocked = !FinishPending();
    isClaimed = false;  // FinishPending may have paid an earlier absence, not this one
    if (isBlocked || TheRun().Level() < configuration->StartLevelOfflineIncome) return;
    lastTime = TimeHelper::GetTimeFromString(ReadTime());
    if (!playerConfigs->HasKey(LastOfflineIncomeKey) || lastTime > now) StartCounting(now);  // the clock went back
    isOffered = TimeAway() > TimeSpan::FromMinutes(configuration->IntervalTime);
    if (!isOffered) alsoAway = TimeAway();
    if (isOffered) award = MakeAward();
    canOpenOfflineIncome->SetValue(isOffered);
}

/// The income as UIOfflineIncome offers it. It is paid all at once when the player takes it, and saved together with its coupon.
std::shared_ptr<OwedAward> OfflineIncomeManager::MakeAward() {
    return std::make_shared<OwedAward>(TotalBankCalculation(), [self = Ref(this)](const OwedAward::Step& step) {
        return self && step.from == 0 && self->RewardReceive(self->coinsFrom, int(step.to), step.paidWith == CouponOrVideo::Offer::Coupons);
    });
}

TimeSpan OfflineIncomeManager::TimeAway() const { return std::max(TimeSpan(), InternetTimeHelper::TimeStartGame() - lastTime); }

double OfflineIncomeManager::TotalBankCalculation() const {
    int minutes = int(std::min(TimeAway().TotalMinutes(), configuration->MaxTime * 60.0));
    int intervals = configuration->IntervalTime > 0 ? minutes / configuration->IntervalTime : 0;
    float factor = configuration->OfflineIncomeMultiplier > 0 ? configuration->OfflineIncomeMultiplier : 1;
    auto kill = undeadMoney->Value() * TheHero().incomeMultiplier->GetValue();
    LargeValue bank = kill * factor * PS_INC_IMP->GetMultiplierPercentX() * PS_OFF_INC_IMP->GetMultiplierPercentX();
    return std::max(0.0, double(bank * intervals));  // too large a sum becomes the largest number
}

// ---- paying it

/// Pays a claim that was interrupted. False if the disk refuses it: then it stays for the next start.
bool OfflineIncomeManager::FinishPending() {
    try {
        if (auto done = checkpoint.Recover()) SetClaimed(*done);
    } catch (const DamagedClaim& problem) {
        SetAside(problem.what());
    } catch (const std::exception& problem) {
        Log::Error("[OfflineIncome] Pending reward recovery failed; its intent was retained: {}", problem.what());
        return false;
    }
    return true;
}

/// Moves a damaged claim to another key: it could never be finished, and would hold up all later ones.
void OfflineIncomeManager::SetAside(const std::string& problem) {
    Log::Warning("[OfflineIncome] A damaged claim was set aside: {}", problem);
    playerConfigs->SetJson(DamagedClaimKey, playerConfigs->Data().GetJson(PendingClaimKey), false);
    playerConfigs->DeleteKey(PendingClaimKey);
    pending = nullptr;
}

Saved<OfflineIncomeClaim> OfflineIncomeManager::MakeClaim(double reward, int multiplier, bool byCoupon) {
    KV_Currency& wallet = *GameBoxHelper::GetCurrency(configuration->CurrencyIncome);
    if (wallet.integerValues) reward = std::nearbyint(reward);
    constexpr double most = std::numeric_limits<double>::max();
    DateTime next = InternetTimeHelper::TimeNow() + TimeSpan::FromSeconds(double(configuration->StartCounterAfterTimeOffline));
    auto claim = std::make_shared<OfflineIncomeClaim>(OfflineIncomeClaim{.PreviousTime = ReadTime(), .NextTime = TimeHelper::TimeFormatted(next),
        .CurrencyType = configuration->CurrencyIncome, .RewardAmount = reward, .Multiplier = multiplier, .ByCoupon = byCoupon});
    claim->Balances.push_back({wallet.name, wallet.Value(), std::min(wallet.Value() + reward, most), reward});
    if (byCoupon) claim->Balances.push_back({coupons->name, coupons->Value(), coupons->Value() - 1, -1, true});
    return claim;
}

bool OfflineIncomeManager::RewardReceive(Vector3 position, int multiplier, bool byCoupon) {
    if (isClaimed) return true;
    if (isBlocked || (byCoupon && coupons->Value() < 1)) return false;
    try {
        auto done = checkpoint.Commit(MakeClaim(double(LargeValue(TotalBankCalculation()) * multiplier), multiplier, byCoupon));
        SetClaimed(*done);
        Celebrate(*done, position);
        return true;
    } catch (const std::exception& problem) {
        Log::Error("[OfflineIncome] Reward checkpoint failed; retry will recover the retained intent: {}", problem.what());
        return false;
    }
}

void OfflineIncomeManager::SetClaimed(const OfflineIncomeClaim& claim) {
    isClaimed = true;
    lastTime = TimeHelper::GetTimeFromString(claim.NextTime);
    canOpenOfflineIncome->SetValue(false);
}

void OfflineIncomeManager::Celebrate(const OfflineIncomeClaim& claim, Vector3 position) {
    bool isMultiplied = claim.Multiplier > 1;
    auto paidWith = !isMultiplied ? CouponOrVideo::Offer::Free : claim.ByCoupon ? CouponOrVideo::Offer::Coupons : CouponOrVideo::Offer::Video;
    paid += claim.RewardAmount;
    GameBoxHelper::SendInfoEarn(claim.CurrencyType, claim.RewardAmount, "popup_offline_income", isMultiplied ? "button_multiplier" : "button_collect",
                                CouponOrVideo::GetReason(paidWith));
    if (claim.ByCoupon) GameBoxHelper::SendInfoSpend(Currency::Coupon, 1, "exchange", "offline_income_multiplier", "");
    for (int i = 0; i < 20; ++i) GameBoxHelper::GetCurrency(claim.CurrencyType)->SpawnDrop(0, position);
}

// ---- leaving

TimeSpan OfflineIncomeManager::SinceLastFrame() const { return TimeSpan::FromSeconds(Time::SinceStart() - lastFrame); }

void OfflineIncomeManager::OnFrame() {
    if (SinceLastFrame() > TimeSpan::FromSeconds(1)) alsoAway = alsoAway + SinceLastFrame();  // the game was hidden for a while
    lastFrame = Time::SinceStart();
}

void OfflineIncomeManager::OnPause(bool isPaused) {
    if (!isPaused) return;
    Leave();
    Remind();
}

void OfflineIncomeManager::Remind() const {
    if (TheRun().Level() < configuration->StartLevelOfflineIncome) return;
    PushNotificationExtensions::LeaveNotice(offlineIncomeNotification, TimeSpan::FromHours(configuration->MaxTime));
}

void OfflineIncomeManager::StartCounting(DateTime from) {
    lastTime = from;
    playerConfigs->Set(LastOfflineIncomeKey, TimeHelper::TimeFormatted(from));
}

/// Called when the player leaves the game. An income that was offered and not collected waits for the next start. Otherwise the
/// next absence begins now, or earlier by the time that he was away without being paid for it; time that he played never counts.
void OfflineIncomeManager::Leave() {
    if (Statics<PreferenceFile>().IsOver()) return;
    try {
        if (isBlocked || !FinishPending()) return;
        TimeSpan delay = TimeSpan::FromSeconds(double(configuration->StartCounterAfterTimeOffline));
        if (!isOffered || isClaimed) StartCounting(InternetTimeHelper::TimeNow() - SinceLastFrame() - alsoAway + delay);
        KV_SaveService::CheckpointLocal();
    } catch (const std::exception& problem) {
        Log::Error("[OfflineIncome] Quit checkpoint failed; pending data was retained: {}", problem.what());
    }
}
