// Helper functions for the whole game: the wallet of a currency, names and icons of things, texts of durations, and reports to
// analytics. Assets are in AssetsBox, texts in content/core/texts.json, under keys that GameBoxHelper_Texts.cpp makes.
#pragma once
#include "engine/time/DateTime.h"
#include "engine/object/Math.h"
#include "engine/object/Ref.h"
#include <span>
#include <string>

class AudioMixer;
class BoostSO;
class KV_Currency;
class Sprite;
template <class... Args> class SharedEvent;
struct IAPItem;
struct KV_Time;
struct Reward;
enum class AllyRarity;
enum class AllyType;
enum class BonusCampType;
enum class BonusExpeditionType;
enum class BoostType;
enum class CampBuilding;
enum class ChallengeType;
enum class Currency;
enum class ExpeditionPlace;
enum class ExpeditionRank;
enum class HapticType;
enum class Rarity;
enum class StoreItemDetail;
enum class UpgradeType;

class GameBoxHelper {
public:
    // ---- wallets, level and boosts
    static Ref<KV_Currency> GetCurrency(Currency);  // null once the game has ended
    static Currency GetCurrencyType(const Ref<KV_Currency>&);
    static int CurrentLevel();
    static Ref<SharedEvent<>> OnBeforeLoadLevel();
    static Ref<BoostSO> GetBoost(BoostType);
    static void ActiveBoost(BoostType);  // starts a full run
    /// Starts different random boosts out of the unlocked ones, and returns them. "how" tells analytics where they came from.
    static std::vector<BoostType> ActiveRandomBoosts(int amount, std::string_view how);

    // ---- requests and reports
    static void StartVibration(HapticType);
    static void PlayNoEnoughMoneySFX();
    static void SetVolume(AudioMixer&, const std::string& exposedName, float value);  // 0 to 1
    static void DropSupply(int amountDrop, Vector3 position);
    static void SendInfoEarn(Currency, double amount, std::string placement, std::string placementDetail, std::string reason);
    static void SendInfoEarn(const Reward&, std::string placement, std::string placementDetail, std::string reason);
    static void SendInfoEarn(std::span<const Reward>, std::string placement, std::string placementDetail, std::string reason);
    static void SendInfoEarn(std::span<const IAPItem>, std::string placement, std::string placementDetail, std::string reason);
    static void SendInfoSpend(Currency, double amount, std::string reason, std::string placement, std::string placementDetail);

    // ---- names, in the player's language
    static std::string GetName(ExpeditionPlace);  // the same in all languages
    static std::string GetName(ExpeditionRank);
    static std::string GetName(Currency);
    static std::string GetName(ChallengeType);
    static std::string GetName(UpgradeType);
    static std::string GetName(Rarity);
    static std::string GetName(AllyRarity);
    static std::string GetName(AllyType);
    static std::string GetName(CampBuilding);
    static std::string GetBoostName(BoostType);
    static std::string GetDetailText(StoreItemDetail);

    static std::string BonusText(BonusCampType, float amount);  // in percent
    struct ExpeditionBonus {
        BonusExpeditionType type;
        float amount;
    };
    static std::string GetExpeditionBonusText(const ExpeditionBonus&);
    static std::string GetExpeditionBonusesText(std::span<const ExpeditionBonus>);  // adds up bonuses of the same type

    // ---- icons
    static std::string GetEmoji(Currency);  // "<sprite name=\"Money\">", an icon within a text
    static std::string GetEmoji(ExpeditionRank);
    static std::string CreateEmoji(std::string_view icon, bool space = false);
    static std::string CreateTextWithEmoji(std::string_view icon, std::string_view text);
    static Ref<Sprite> GetSpriteItem(const IAPItem&, int value = 0);  // the item's picture in the store; `value` isn't used
    static Ref<Sprite> GetSpriteCurrencyItem(Currency, int value, bool bigPack);

    // ---- durations
    static std::string TimeText(TimeSpan);  // "1d 02h 30m", "2 minutes"
    static std::string TimeText(const KV_Time&);
    static std::string SimpleTimeText(TimeSpan, std::string_view format = "0");  // "2h 5m"
    static std::string SimpleTimeText(const KV_Time&, std::string_view format = "0");
};
