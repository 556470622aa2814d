#include "game/economy/Reward.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "engine/system/Log.h"
#include "game/allies/types.h"
#include "game/core/RunBoard.h"
#include "game/economy/rewards/Worth.h"
#include "game/hero/HeroData.h"
#include "game/hero/types.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/rewards/UIPopupReward.h"

void ValueIo<Reward>::Read(Reward& reward, const JsonValue& from, Reader& reader) {
    reader.ReadFields(&reward, FieldsOf(reward), "Reward", from);
}
void ValueIo<Reward>::Write(const Reward& reward, JsonWriter& to, const Names& names) {
    WriteFields(&reward, FieldsOf(const_cast<Reward&>(reward)), to, names);
}

static auto& AllWays() {
    static std::map<RewardType, RewardWay::Give> all;  // complete when main begins
    return all;
}
RewardWay::RewardWay(RewardType type, Give give) { AllWays()[type] = give; }

/// Tells the player in a popup that the boost runs: the page on which a reward is claimed doesn't show running boosts.
static void ShowBoost(BoostType type) {
    auto boost = GameBoxHelper::GetBoost(type);
    UIPopupReward::Show(boost->Title.Get(), boost->Icon, boost->Description.Get(boost->CurrentValue()));
}

static void StartBoost(BoostType boost, int minutes) {
    GameBoxHelper::GetBoost(boost)->StartBoost(Saturate<int>(minutes * 60.0));
    Statics<DesignEvents>().Design(fmt::format("boost:used:{}:reward", EnumName(boost)), TheRun().Level());
    ShowBoost(boost);
}

static void GiveCurrency(const Reward& reward, const RewardDrops& drops) {
    auto wallet = GameBoxHelper::GetCurrency(reward.PaidIn());
    wallet->Earn(Worth::Today(reward));
    for (int i = 0; i < drops.amount; ++i) wallet->SpawnDrop(0, drops.from);  // for show only: Earn() gave the whole amount
}
static const RewardWay currencies(RewardType::Currency, GiveCurrency);
static const RewardWay boosts(RewardType::Boost, [](const Reward& reward, const RewardDrops&) {
    if (!reward.Random) return StartBoost(reward.Boost, reward.Count());
    for (BoostType boost : GameBoxHelper::ActiveRandomBoosts(reward.Count(), "reward")) ShowBoost(boost);
});
static const RewardWay nothing(RewardType::None, [](const Reward&, const RewardDrops&) {});
static const RewardWay retired(RewardType::ImproveStats, [](const Reward&, const RewardDrops&) { Log::Warning("Do not exist anymore!"); });

void Reward::CollectReward(const RewardDrops& drops) const {
    if (auto give = AllWays()[RewardType]) give(*this, drops);
    else Log::Error("[Reward] nothing grants a {} yet", EnumName(RewardType));
}

std::string Reward::GetAmountText(std::string_view sign) const {
    if (RewardType == ::RewardType::Hero && hero) return hero->Name.Get();
    if (RewardType == ::RewardType::RecruitByRarity) return GameBoxHelper::GetName(AllyRarity);
    return std::string(sign) + KV_KiloFormat::FormatNumberNoCase(Worth::Today(*this));
}

::Currency Reward::PaidIn() const { return IsExact ? Currency : Worth::Exchange(Currency, Amount).first; }

std::string Reward::GetIcon() const {
    switch (RewardType) {
        case ::RewardType::Currency: return std::string(EnumName(PaidIn()));
        case ::RewardType::Boost: return "StoreBoost";
        case ::RewardType::Hero: return "battle-gear";
        case ::RewardType::ChallengeKey: return "AllChallenges";
        case ::RewardType::WeaponCard: return fmt::format("Weapon{}", EnumName(Weapon));
        case ::RewardType::RandonWeapons: case ::RewardType::RandomWeaponsByRarity: return fmt::format("Card{}", EnumName(CardRarity));
        case ::RewardType::RandomPerkByRarity: return fmt::format("Joker{}", EnumName(PerkRarity));
        case ::RewardType::RecruitByRarity: return "backup";
        case ::RewardType::PerkCrate: return "StoreCrate";
        default: return "StoreSupplies";
    }
}
