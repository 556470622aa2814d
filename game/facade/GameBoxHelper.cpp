/*
 * Gives the rest of the game short static calls for currencies, boosts, sounds, analytics and
 * icons. The functions keep no state of their own: they look up assets in AssetsBox, raise shared
 * events or pass data on to the trackers. Lookups by enumeration mostly end in a fallback, so that
 * a value without an entry still gives something to show.
 */
#include "game/facade/GameBoxHelper.h"
#include "engine/audio/AudioMixer.h"
#include "engine/services/Analytics.h"
#include "engine/services/Haptics.h"
#include "engine/system/Application.h"
#include "game/allies/data/AllyData.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/analytics/SpendResourceInfoTrackSO.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/economy/Reward.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/expeditions/types.h"
#include "game/hero/HeroData.h"
#include "game/store/products/IAPItem.h"
#include "game/ui/InterfaceBoard.h"

Ref<KV_Currency> GameBoxHelper::GetCurrency(Currency type) {
    // Checked before AssetsBox is touched, so calls made while the game shuts down get null and
    // have to handle it.
    if (Application::Get().HasEnded()) return nullptr;
    return AssetsBox::i()->Currencies.Get(type);
}

Currency GameBoxHelper::GetCurrencyType(const Ref<KV_Currency>& currency) {
    // Searches the table backwards, from wallet to type. A wallet that isn't in it counts as
    // Money, and if it has several types, the first is taken.
    auto types = AssetsBox::i()->Currencies.GetAllKeysWithValue(currency);
    return types.empty() ? Currency::Money : types[0];
}

int GameBoxHelper::CurrentLevel() { return TheRun().Level(); }
Ref<SharedVoidEvent> GameBoxHelper::OnBeforeLoadLevel() { return TheRun().beforeLoadingLevel; }

Ref<BoostSO> GameBoxHelper::GetBoost(BoostType boost) {
    auto assets = AssetsBox::i();
    // A type without a case of its own gets the damage reduction boost, not null.
    switch (boost) {
        case BoostType::Autoclick: return assets->AutoclickBoost;
        case BoostType::Damage: return assets->DamageBoost;
        case BoostType::Income: return assets->IncomeBoost;
        case BoostType::AlliesDamage: return assets->AlliesDamageBoost;
        case BoostType::Perks: return assets->PerksBoost;
        default: return assets->DamageReductionBoost;
    }
}

void GameBoxHelper::ActiveBoost(BoostType boost) { GetBoost(boost)->StartBoost(); }

/// Prefers boosts that don't run: one that runs would only start over, so it is chosen only if there are too few others.
std::vector<BoostType> GameBoxHelper::ActiveRandomBoosts(int amount, std::string_view how) {
    std::vector<BoostType> idle, running;
    // Locked boosts land in neither list, so they can't be chosen.
    for (auto& [name, number] : EnumNames<BoostType>())
        if (auto boost = GetBoost(BoostType(number)); !boost->Locked()) (boost->Active() ? running : idle).push_back(BoostType(number));
    // If 3 are wanted and just 2 are idle, both are taken and 3 - 2 = 1 comes from the running
    // ones. With enough idle boosts the second call asks for 0.
    auto chosen = Utility::RandomElements(idle, amount);
    std::ranges::copy(Utility::RandomElements(running, amount - int(chosen.size())), std::back_inserter(chosen));
    for (BoostType boost : chosen) {
        ActiveBoost(boost);
        Statics<DesignEvents>().Design(fmt::format("boost:used:{}:{}", EnumName(boost), how), TheRun().Level());
    }
    return chosen;
}

void GameBoxHelper::StartVibration(HapticType type) {
    TheInterface().requestVibration->Raise(type);
}

void GameBoxHelper::PlayNoEnoughMoneySFX() {
    // Without an audio manager the sound is skipped.
    if (auto* audio = KV_AudioManager::I()) audio->Play(AssetsBox::i()->NoEnoughMoney, false, false);
}

void GameBoxHelper::SetVolume(AudioMixer& mixer, const std::string& exposedName, float value) {
    // Maps 0..1 in a straight line to -80..0: 0.5 gives -40. Values outside are clamped first, so
    // 1.5 gives 0 as 1 does.
    mixer.SetParameter(exposedName, 80 * std::clamp(value, 0.f, 1.f) - 80);
}

void GameBoxHelper::DropSupply(int amountDrop, Vector3 position) {
    auto assets = AssetsBox::i();
    // Raises one event for each supply, all at the same position. An amount of 0 or less drops
    // nothing.
    for (int i = 0; i < amountDrop; ++i) assets->SupplyDrop->Raise({assets->PoolSupplyDrop, position, 0});
}

void GameBoxHelper::SendInfoEarn(Currency currency, double amount, std::string placement, std::string placementDetail,
                                 std::string reason) {
    AssetsBox::i()->earnTracker->Track(currency, amount, std::move(placement), std::move(placementDetail),
                                                 std::move(reason));
}

void GameBoxHelper::SendInfoEarn(std::span<const Reward> rewards, std::string placement, std::string placementDetail,
                                 std::string reason) {
    AssetsBox::i()->earnTracker->Track(rewards, std::move(placement), std::move(placementDetail), std::move(reason));
}
void GameBoxHelper::SendInfoEarn(std::span<const IAPItem> items, std::string placement, std::string placementDetail,
                                 std::string reason) {
    AssetsBox::i()->earnTracker->Track(items, std::move(placement), std::move(placementDetail), std::move(reason));
}
void GameBoxHelper::SendInfoEarn(const Reward& reward, std::string placement, std::string placementDetail, std::string reason) {
    // Wraps the reward in a span of length 1 to share the path for lists. The span points to the
    // caller's object, so it is valid just during this call.
    SendInfoEarn(std::span(&reward, 1), std::move(placement), std::move(placementDetail), std::move(reason));
}

// Here the reason comes before the placement, while SendInfoEarn() takes it last. All three are
// strings, so a mixed-up order still compiles.
void GameBoxHelper::SendInfoSpend(Currency currency, double amount, std::string reason, std::string placement,
                                  std::string placementDetail) {
    AssetsBox::i()->spendTracker->Track(currency, amount, std::move(reason), std::move(placement),
                                                  std::move(placementDetail));
}

// ---- icons

std::string GameBoxHelper::CreateEmoji(std::string_view icon, bool space) {
    // The optional blank stands behind the tag, to keep the icon apart from a text that follows.
    return fmt::format("<sprite name=\"{}\">{}", icon, space ? " " : "");
}

std::string GameBoxHelper::CreateTextWithEmoji(std::string_view icon, std::string_view text) {
    return CreateEmoji(icon, true).append(text);
}

std::string GameBoxHelper::GetEmoji(Currency type) {
    auto name = EnumName(type);
    // A number without a name in the enumeration gets the icon of Money.
    return CreateEmoji(name.empty() ? "Money" : name);
}

std::string GameBoxHelper::GetEmoji(ExpeditionRank rank) {
    auto name = EnumName(rank);
    // The icon is named after the rank: Red gives "DangerRed". A number without a name, such as 0,
    // gives "DangerBlack".
    return CreateEmoji(fmt::format("Danger{}", name.empty() ? "Black" : name));
}

Ref<Sprite> GameBoxHelper::GetSpriteItem(const IAPItem& item, int) {
    auto assets = AssetsBox::i();
    // Items that refer to an ally or a hero give null if that reference is empty. Types without a
    // case use the picture stored in the item itself.
    switch (item.ItemType) {
        case StoreTypeItem::Ally: return item.AllyData ? item.AllyData->AllyNormalIcon : nullptr;
        // The wallet's icon is the fallback if the store has no picture. It is fetched in either
        // case, so the wallet must exist, which rules out calls after the game has ended.
        case StoreTypeItem::Currency: return assets->StoreCurrencySprite.Get(item.PaidIn(), GetCurrency(item.PaidIn())->Icon());
        case StoreTypeItem::Boost: return assets->StoreRandomBoostSprite;
        case StoreTypeItem::NoAds: return assets->StoreNoADSSprite;
        case StoreTypeItem::Cards:
        // Both kinds of item share the pictures by rarity.
        case StoreTypeItem::WieldLegendary: return assets->StoreRaritySprite.Get(item.Rarity);
        case StoreTypeItem::Hero: return item.Hero ? item.Hero->Icon : nullptr;
        case StoreTypeItem::ChallengeKey:
            return item.All ? assets->AllChallengesStoreSprite : assets->StoreChallengeSprites.Get(item.Challenge);
        case StoreTypeItem::MoneyKillZombie: return assets->MoneyAmountKillStoreSprite;
        case StoreTypeItem::Supplies: return assets->SuppliesStoreSprite;
        case StoreTypeItem::CampUpgrade: return assets->CampIcon;
        case StoreTypeItem::PerksCrate: return assets->CrateStoreSprite;
        case StoreTypeItem::RandomCardPerk: return assets->StoreRarityPerksSprite.Get(item.Rarity);
        default: return item.Picture;
    }
}

Ref<Sprite> GameBoxHelper::GetSpriteCurrencyItem(Currency currency, int value, bool bigPack) {
    auto assets = AssetsBox::i();
    if (bigPack) return assets->StoreBigButtonCurrencySprites.Get(currency);
    // The first entry whose minimum is reached wins, so the entries have to run from the highest
    // minimum to the lowest. With 100, 10 and 1, a value of 50 takes the picture for 10; if 1 came
    // first, it would win for every value above it.
    for (auto& [least, sprite] : assets->StoreButtonCurrencySprites.Get(currency)) if (least <= value) return sprite;
    // Reached if the value is below all the minimums or the currency has no entries.
    return GetCurrency(currency)->Icon();
}
