/*
 * Reports each completed purchase while this component is enabled. OnPurchaseComplete sends a
 * general event to Attribution, then SendOwnEvent adds a second one if the product is in the table
 * of events. Purchases that weren't restored also go to KV_Analytics with their price, so that
 * restoring doesn't count the money again.
 */
#include "game/analytics/collector/IAPAnalytics.h"
#include "engine/data/Registry.h"
#include "game/ads/policy/AdsHelper.h"
#include "game/analytics/KV_Analytics.h"
#include "game/core/RunBoard.h"
#include "game/core/time/KV_CumulativePlaytime.h"
#include "game/progression/quests/QuestManager.h"
#include "game/store/StoreBoard.h"
#include "game/store/purchases/IAPManager.h"

REGISTER(IAPAnalytics);

void IAPAnalytics::OnEnable() { TheStore().purchases->PurchaseComplete.Register(this, &IAPAnalytics::OnPurchaseComplete); }
void IAPAnalytics::OnDisable() { TheStore().purchases->PurchaseComplete.Unregister(this, &IAPAnalytics::OnPurchaseComplete); }

static const std::string prefix = "games.kestrov.ashwalk.";

/// Products that have an event of their own, also at their discount.
static const std::pair<std::string_view, const char*> events[] = {
    {"sub.silver", "kv_iap_sub_silver"}, {"sub.gold", "kv_iap_sub_gold"}, {"sub.diamond", "kv_iap_sub_diamond"}, {"bundle.starter", "kv_iap_starterpack"},
    {"camp333", "kv_iap_camp333"}, {"campupgrader", "kv_iap_campupgrader"}, {"food.xl", "kv_iap_food_xl"}, {"generic.l", "kv_iap_generic_l"},
    {"generic.xl", "kv_iap_generic_xl"}, {"goodsshipment", "kv_iap_goodsshipment"}, {"headstart", "kv_iap_headstart"}, {"ingots.m", "kv_iap_ingotsbriefcase"},
    {"ingots.xl", "kv_iap_ingots_xl"}, {"ingots.xxl", "kv_iap_ingots_xxl"}, {"pass.premium", "kv_iap_premiumpass"}, {"skip300", "kv_iap_skip300"},
    {"skip2000", "kv_iap_skip2000"}, {"trainingroutine", "kv_iap_trainingroutine"}};

// ".discount" is cut first and ".ios" second, so "sub.gold.ios.discount" loses both and becomes
// "sub.gold".
static std::string_view WithoutEnding(std::string_view name) {
    for (std::string_view ending : {".discount", ".ios"}) if (name.ends_with(ending)) name.remove_suffix(ending.size());
    return name;
}

static Attribution::Attributes DescribePlayer() {
    Attribution::Attributes player;
    // Padded with zeros to at least three digits: 7 becomes "007", and 1234 stays as it is.
    player["std_attr_level"] = fmt::format("{:03}", TheRun().Level());
    player["std_attr_achievement_id"] = fmt::format("{:03}", QuestManager::CurrentQuest());
    // Without an AdsHelper in the world the attribute is left out, not sent as zero.
    if (auto* ads = TheWorld().Find<AdsHelper>()) player["ad_ltv"] = fmt::format("{}", ads->LTV());
    player["playtime"] = fmt::format("{}", KV_CumulativePlaytime::GetCumulativeTime());
    return player;
}

static void SendOwnEvent(const StoreProduct& product) {
    if (!product.id.starts_with(prefix)) return;
    // The view is made before substr, so name points into product.id. A substr of the string
    // itself would return a temporary, and name would outlive it.
    std::string_view name = WithoutEnding(std::string_view(product.id).substr(prefix.size()));
    // The name must equal a key exactly, and each key occurs once, so at most one event is sent.
    // Only subscriptions carry the description of the player.
    for (auto& [known, event] : events)
        if (known == name) Statics<Attribution>().Send(event, name.starts_with("sub.") ? DescribePlayer() : Attribution::Attributes());
}

static const char* GetItemType(ProductType type) {
    return type == ProductType::Subscription ? "subscription" : type == ProductType::NonConsumable ? "non consumable" : "consumable";
}

void IAPAnalytics::OnPurchaseComplete(const StoreProduct& product) {
    bool isRestored = TheStore().restoredPurchase->GetValue();
    // Reset as soon as it is read, so that the next purchase doesn't count as restored too.
    TheStore().restoredPurchase->SetValue(false);
    Attribution::Attributes purchase;
    purchase["product"] = product.id;
    purchase["restored"] = isRestored ? "true" : "false";
    Statics<Attribution>().Send("kv_iap", purchase);
    SendOwnEvent(product);
    if (isRestored) return;
    bool isOffer = product.type == ProductType::NonConsumable;
    // 4'990'000 micros are 499 cents, and fractions of a cent are cut off. Dividing before the
    // cast means that only the cents have to fit into an int.
    KV_Analytics::IAP(product.currency, int(product.priceMicros / 10'000), GetItemType(product.type), product.id, isOffer ? "offer" : "shop");
}
