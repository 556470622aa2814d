#include "game/level/run/LevelMultiplierManager.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/economy/Reward.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/VIPReward.h"
#include <bit>
#include <limits>

REGISTER(LevelMultiplierManager);

void LevelMultiplierManager::Initialize() {
    if (std::exchange(isInitialized, true)) return;
    amountLevelMultiplier = std::max(0, save->Get("AmountLevelMultiplier", 0));
    if (onPurchaseLevelMultiplier) onPurchaseLevelMultiplier->Register(this, &LevelMultiplierManager::OnPurchase);
}

// ---- the award

/// The money is paid at once, but the purse only counts it when the coins of the end panel arrive.
std::shared_ptr<OwedAward> LevelMultiplierManager::MakeAward(Currency currency, double plain, double factor) const {
    auto made = std::make_shared<OwedAward>(plain, [=, self = Ref(this)](const OwedAward::Step& step) {
        GameBoxHelper::GetCurrency(currency)->Earn(step.amount, !step.isShown);
        GameBoxHelper::SendInfoEarn(currency, step.amount, self->placement, step.to > 1 ? self->multipliedDetail : self->plainDetail, "reward");
        return true;
    }, factor);
    made->HideFrom(GameBoxHelper::GetCurrency(currency));
    if (factor > 0) made->Close();  // no panel shows it any more
    return made;
}

void LevelMultiplierManager::PayWin(Currency currency, double plain) {
    if (award) award->Close();
    award = MakeAward(currency, plain);
    awardCurrency = currency;
    awardNumber = std::max(awardNumber + 1, int(InternetTimeHelper::TimeNow().ticks / 10'000'000 % std::numeric_limits<int>::max()));  // time in seconds
    bool isMultiplied = MultipliesWins();
    award->Begin(isMultiplied ? Multiplier() : 1);
    if (isMultiplied) UseMultiplier();
}

// ---- one that was bought for it

/// The award's name: its number, its currency, and the bits of its plain sum as two numbers.
std::vector<int> LevelMultiplierManager::NameAward() const {
    if (!award) return {};
    auto plain = std::bit_cast<std::array<int, 2>>(award->GetPlain());
    return {awardNumber, int(awardCurrency), plain[0], plain[1]};
}

void LevelMultiplierManager::RecallAward(const std::vector<int>& name) {
    Initialize();
    if (name.size() != 4) return;
    double plain = std::bit_cast<double>(std::array{name[2], name[3]});
    if (!std::isfinite(plain) || plain <= 0) return;
    bool isThere = award && name[0] == awardNumber;
    ordered = {isThere ? award : MakeAward(Currency(name[1]), plain, 1), Currency(name[1])};
}

/// An order that names none counts for the award on the screen.
void LevelMultiplierManager::OnPurchase() {
    GiveMultipliers(amountMultipliers);
    Order order = std::exchange(ordered, {});
    if (!order.award && award && award->IsOpen()) order = {award, awardCurrency};
    if (!order.award) return;
    double before = order.award->GetPaid();
    order.award->AddBought(Multiplier());
    if (order.award == award && award->IsOpen()) return OnMultiplied.Raise();
    UIPopupReward::ShowInBreak("×" + KV_KiloFormat::FormatNumberNoCase(order.award->GetPaid() - before), std::string(EnumName(order.currency)), packName);
}

// ---- the stock

void LevelMultiplierManager::SetAmount(int to) {
    amountLevelMultiplier = to;
    save->Set("AmountLevelMultiplier", to);
}
void LevelMultiplierManager::GiveMultipliers(int amount) { SetAmount(amountLevelMultiplier + amount); }
void LevelMultiplierManager::UseMultiplier() {
    if (!MultiplierActive() || IsFree()) return;
    SetAmount(amountLevelMultiplier - 1);
    OnUse.Raise();
}

int LevelMultiplierManager::Multiplier() const {
    return multiplier + (PS_END_MLT_IMP && PS_END_MLT_IMP->Active() ? int(PS_END_MLT_IMP->X()) : 0);
}
bool LevelMultiplierManager::IsFree() const { return IsVipRewardActive(freeWith); }
bool LevelMultiplierManager::WatchedLevelMultiplier() const { return save->Get("WatchedLevelMultiplier", false); }
void LevelMultiplierManager::SetWatchedLevelMultiplier(bool to) { save->Set("WatchedLevelMultiplier", to); }

bool LevelMultiplierManager::CanOffer() const {
    int level = TheRun().Level();
    if (MultiplierActive() || level < levelStartToOffer) return false;
    return offerType == OfferType::Always || level % 5 == 0 || WatchedLevelMultiplier();
}
