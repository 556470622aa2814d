#include "engine/services/Store.h"
#include "engine/data/Content.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/services/Prompts.h"
#include "engine/time/Time.h"

REGISTER(StorePrice);

static StoreProduct Offer(const ProductRequest& request, const StorePrice* price) {
    StoreProduct product{.id = request.id, .type = request.type};
    double amount = price ? price->price : 4.99;  // for a product without a StorePrice
    if (price) {
        product.title = price->title;
        product.currency = price->currency;
        product.payouts = price->payouts;
        product.subscriptionDays = price->subscriptionDays;
    }
    // Rounded, since 4.99 has no exact binary form: it becomes 4990000 and not a millionth less.
    // The text beside it is "$4.99", or "EUR 4.99" for another currency.
    product.priceMicros = std::llround(amount * 1e6);
    product.priceText = fmt::format("{}{:.2f}", product.currency == "USD" ? "$" : product.currency + " ", amount);
    return product;
}

Task<> PurchaseStore::Start(std::vector<ProductRequest> catalogue, StoreListener given) {
    listener = std::move(given);
    std::string failure;
    try {
        co_await Services::Reply("store.start");
    } catch (const ServiceFailure& error) {
        failure = error.what();
    }
    // The listener hears of the failure outside the try block, so an exception of its own isn't
    // taken for one of the store's.
    if (!failure.empty()) {
        if (listener.onInitializeFailed) listener.onInitializeFailed("PurchasingUnavailable", failure);
        co_return;
    }
    // A second Start() replaces the offers instead of doubling them.
    products.clear();
    for (auto& request : catalogue) {
        auto* price = Statics<Content>().Find<StorePrice>(request.id);
        // A missing product is left out, so buying it later fails with ProductUnavailable.
        if (!price || !price->isMissing) products.push_back(Offer(request, price));
    }
    // Before onInitialized, so that the listener already finds the receipts there.
    ShowReceipts();
    if (listener.onInitialized) listener.onInitialized();
    // Goes through a copy, because Deliver() may confirm a purchase and thereby erase it from
    // kept.
    for (auto& purchase : std::vector(kept.purchases))
        if (purchase.isPending) Deliver(purchase.id);
}

StoreProduct* PurchaseStore::Find(std::string_view id) {
    auto found = std::ranges::find(products, id, &StoreProduct::id);
    return found == products.end() ? nullptr : &*found;
}
const StoreProduct* PurchaseStore::FindProduct(std::string_view id) const { return const_cast<PurchaseStore*>(this)->Find(id); }
// The pointer leads into the vector: don't use it after a purchase was added or erased.
PurchaseStore::Purchase* PurchaseStore::FindPurchase(std::string_view id) {
    auto found = std::ranges::find(kept.purchases, id, &Purchase::id);
    return found == kept.purchases.end() ? nullptr : &*found;
}

/// Gives each owned product its receipt, also after a restart.
void PurchaseStore::ShowReceipts() {
    for (auto& product : products) {
        Purchase* purchase = FindPurchase(product.id);
        // Only a subscription can run out; for other types the saved endTicks means nothing.
        bool isOwned = purchase && (product.type != ProductType::Subscription || purchase->endTicks > Time::DeviceNow().ticks);
        product.transactionId = isOwned ? purchase->transactionId : "";
        product.note = isOwned ? purchase->note : std::vector<int>();
        product.receipt = isOwned ? fmt::format("{{\"product\":\"{}\",\"transaction\":\"{}\"}}", product.id, purchase->transactionId) : "";
    }
}

/// Why a product can't be bought: it is unknown, pending, owned already, of no use to the player, or would be lost. Nothing if it can.
std::optional<PurchaseFailureReason> PurchaseStore::WhyNot(const std::string& id) {
    const StoreProduct* product = Find(id);
    const Purchase* purchase = FindPurchase(id);
    if (!product) return PurchaseFailureReason::ProductUnavailable;
    // Without the folder the purchase couldn't be saved, so it is refused before the player is
    // asked.
    if (!Statics<PreferenceFile>().HoldsFolder()) return PurchaseFailureReason::Unavailable;
    if (purchase && purchase->isPending) return PurchaseFailureReason::ExistingPurchasePending;
    // A subscription that has run out doesn't last, so it can be bought again although its old
    // record is still there.
    bool lasts = product->type == ProductType::NonConsumable || GetSubscription(id) == SubscriptionState::Subscribed;
    if (purchase && lasts) return PurchaseFailureReason::Unavailable;
    if (listener.isOfUse && !listener.isOfUse(id)) return PurchaseFailureReason::Unavailable;
    return {};
}

Task<> PurchaseStore::Buy(std::string id, std::vector<int> note) {
    auto fail = [this, id](PurchaseFailureReason reason) {
        StoreProduct* known = Find(id);
        if (listener.onPurchaseFailed) listener.onPurchaseFailed(known ? *known : StoreProduct{.id = id}, reason);
    };
    if (auto why = WhyNot(id)) co_return fail(*why);
    StoreProduct* product = Find(id);
    ServicePrompt question{product->title.empty() ? id : product->title, "services.NothingCharged", {product->priceText, "services.Cancel"}};
    auto failure = PurchaseFailureReason::Unknown;
    bool isBought = false;
    // Two orders with the same id and note both start with before = 0. The first to get its reply
    // raises the count to 1; the second then sees 1 != 0 and ends without a word to the listener.
    // A map's references stay valid when other entries are added, so asked can be held over the
    // waits.
    int &asked = questions[{id, note}], before = asked;
    try {
        co_await Services::Reply("store.buy");
        if (asked != before) co_return;  // an earlier order of the same has asked already
        // The answer took at least a frame, in which another order may have gone through, so the
        // check is repeated. It follows again after the prompt, which can stay open for long.
        if (auto why = WhyNot(id)) co_return fail(*why);
        ++asked;
        isBought = co_await ServicePrompts::Ask(question) == 0;
        if (!isBought) failure = PurchaseFailureReason::UserCancelled;
    } catch (const ServiceFailure& error) {
        // Only Refused counts as a declined payment; a rate limit, for example, becomes
        // Unavailable.
        failure = error.code == ServiceError::Refused ? PurchaseFailureReason::PaymentDeclined : PurchaseFailureReason::Unavailable;
    }
    if (!isBought) co_return fail(failure);
    if (auto why = WhyNot(id)) co_return fail(*why);
    if (!KeepPurchase(id, std::move(note))) co_return fail(PurchaseFailureReason::Unavailable);
    Deliver(id);
}

/// Saves a purchase before it is delivered: a crash in between costs the player nothing.
bool PurchaseStore::KeepPurchase(const std::string& id, std::vector<int> note) {
    // The id must be a known product, or Find() gives null here. Buy() makes sure of it with
    // WhyNot() just before, without a wait in between.
    double days = double(Find(id)->subscriptionDays);
    Kept before = kept;
    // One record per id: a renewed subscription replaces the one that ran out.
    std::erase_if(kept.purchases, [&](auto& one) { return one.id == id; });
    std::string number = fmt::format("ASH-{:x}-{}", Time::DeviceNow().ticks, ++kept.count);  // other devices make others
    kept.purchases.push_back({id, number, (Time::DeviceNow() + TimeSpan::FromDays(days)).ticks, true, std::move(note)});
    bool isKept = Services::Keep("store", kept);
    // If saving fails, the old state returns whole, with the replaced record and the count, so
    // memory doesn't claim a purchase that the disk lacks.
    if (!isKept) kept = std::move(before);
    ShowReceipts();
    return isKept;
}

void PurchaseStore::Deliver(const std::string& id) {
    const StoreProduct* product = Find(id);
    // Without a handler, or when it returns Pending, the purchase stays pending and comes again at
    // the next Start().
    if (product && listener.onPurchase && listener.onPurchase(StoreProduct(*product)) == PurchaseResult::Complete) Confirm(id);
}

void PurchaseStore::Confirm(const std::string& id) {
    Purchase* purchase = FindPurchase(id);
    if (!purchase) return;
    purchase->isPending = false;
    const StoreProduct* product = Find(id);
    // A consumable is forgotten once granted, so it can be bought again. The others stay as the
    // proof that they are owned.
    if (product && product->type == ProductType::Consumable) std::erase_if(kept.purchases, [&](auto& one) { return one.id == id; });
    Services::Keep("store", kept);
    ShowReceipts();
}

SubscriptionState PurchaseStore::GetSubscription(const std::string& id) const {
    const StoreProduct* product = FindProduct(id);
    // This also holds for each id before Start() has filled the products.
    if (!product || product->type != ProductType::Subscription) return SubscriptionState::Unsupported;
    return GetTimeLeft(id) > TimeSpan() ? SubscriptionState::Subscribed : SubscriptionState::NotSubscribed;
}

TimeSpan PurchaseStore::GetTimeLeft(const std::string& subscription) const {
    auto purchase = std::ranges::find(kept.purchases, subscription, &Purchase::id);
    // Needs only the saved purchases, not the catalogue. The maximum turns a time that has passed
    // into 0.
    return purchase == kept.purchases.end() ? TimeSpan() : std::max(TimeSpan(), DateTime{purchase->endTicks} - Time::DeviceNow());
}
