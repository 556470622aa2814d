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

// ---- how much

void OfflineIncomeManager::OnFirstFrame() {
    canOpenOfflineIncome->SetValue(false);
    DateTime now = InternetTimeHelper::TimeStartGame();
    isBlocked = !FinishPending();
    isClaimed = false;  // that was an earlier time away
    if (isBlocked || TheRun().Level() < configuration->StartLevelOfflineIncome) return;
    lastTime = TimeHelper::GetTimeFromString(ReadTime());
    if (!playerConfigs->HasKey(LastOfflineIncomeKey) || lastTime > now) StartCounting(now);  // the clock went back
    isOffered = TimeAway() > TimeSpan::FromMinutes(configuration->IntervalTime);
    if (!isOffered) alsoAway = TimeAway();
    if (isOffered) award = MakeAward();
    canOpenOfflineIncome->SetValue(isOffered);
}

/// Nothing of it is paid before he takes it, all of it at once, in one stored step with its coupon.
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
    return std::max(0.0, double(bank * intervals));  // what no number can hold ends at the largest
}

// ---- paying it

/// False when the disk refuses it: it stays for the next start.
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

/// Nobody could ever finish it, and it would keep all later ones back.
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
    if (SinceLastFrame() > TimeSpan::FromSeconds(1)) alsoAway = alsoAway + SinceLastFrame();  // he hid the game for a while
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

/// What was offered and not collected waits for the next start. Otherwise the time away begins now, and not with time that was played:
/// earlier only by what he was away already.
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
