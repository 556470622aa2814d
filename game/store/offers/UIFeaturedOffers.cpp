/*
 * Shows a few offer cards one at a time, changed by arrows or a timer. Configure() is the centre:
 * Choose() works out which offers apply, cards and dots are rebuilt only if that differs from the
 * last choice, and Show() then displays the first card. It runs on the first frame and again after
 * a purchase, the end of a discount or a change of the offer of the day. Arrows and timer go
 * straight to Show(), which also restarts the timer.
 */
#include "game/store/offers/UIFeaturedOffers.h"
#include "engine/object/World.h"
#include "engine/services/Prompts.h"
#include "engine/ui/Button.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/offers/BundleCards.h"
#include "game/store/offers/ExpiringDiscounts.h"
#include "game/store/offers/OfferOfTheDay.h"
#include "game/store/offers/StoreExpiringDiscounts.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/window/UIBundleStore.h"

REGISTER(UIFeaturedOffers);

void UIFeaturedOffers::OnFirstFrame() {
    leftButton->onClick.Register(this, &UIFeaturedOffers::OnClickPrevious);
    rightButton->onClick.Register(this, &UIFeaturedOffers::OnClickNext);
    TheStore().purchases->PurchaseComplete.Register(this, [this] { Configure(); });
    TheStore().discounts->OnEndedOffer.Register(this, [this] { Configure(); });
    TheStore().offerOfTheDay->hasOfferOfTheDay->onChange.Register(this, [this] { Configure(); });
    Configure();
}

/// Another offer of the day may have begun in the meantime.
void UIFeaturedOffers::OnEnable() { if (current) Configure(); }

UIFeaturedOffers::Choice UIFeaturedOffers::Choose() const {
    auto& offer = *TheStore().offerOfTheDay;
    Choice choice;
    if (offer.HasOfferOfTheDay() && !offer.GetWasPurchased()) choice.ofTheDay = offer.GetBundle();
    // An empty eliteNoAds list counts as nothing owned, so "no ads" is offered.
    choice.noAds = std::ranges::none_of(eliteNoAds, [](auto& item) { return TheStore().purchases->IsPurchased(*item); });
    // Keeps the starter bundle from appearing twice when it is itself the offer of the day.
    choice.starter = !offer.IsOfferOfTheDay(*starterBundle->IAPItem());
    return choice;
}

void UIFeaturedOffers::Configure() {
    auto& cards = *TheStore().bundleCards;
    auto isOffered = [](auto& offer) { return offer->IsActive() && offer->BundleStore; };
    // Stays outside the comparison below, because Choice says nothing about the discounts.
    if (allOffers) allOffers->SetActive(std::ranges::any_of(TheStore().discounts->ExpiringDiscounts, isOffered));
    // The exchange stores the new choice and returns the old one. On the first call the old one is
    // empty, which differs from every choice, so the first build takes place even if nothing is
    // offered.
    if (auto choice = Choose(); std::exchange(current, choice) != choice) {
        for (auto& item : items) if (item.card) TheWorld().Destroy(*item.card);
        items.clear();
        if (choice.ofTheDay) {
            items.push_back({&cards.Create(choice.ofTheDay, *contentBundles).GetObject(), offerOfTheDayLocalized});
            // The frame goes onto the card just added, so this must run before another item is
            // appended.
            dayFrame->Instantiate(items.back().card.Get());
        }
        if (choice.noAds) items.push_back({&cards.Create(noAdsBundle.Get(), *contentBundles).GetObject(), removeAdsLocalized});
        if (choice.starter) items.push_back({&cards.Create(starterBundle.Get(), *contentBundles).GetObject(), mostPopularLocalized});
        ConfigureDots();
    }
    shown->SetActive(!items.empty());
    // Each refresh returns to the first card, even if the choice is unchanged.
    Show(0, 0);
}

void UIFeaturedOffers::ConfigureDots() {
    for (auto& dot : dots) if (dot) TheWorld().Destroy(dot->GetObject());
    dots.clear();
    // One dot for each item in the same order, since Show() pairs them by index.
    for (std::size_t i = 0; i < items.size(); ++i) dots.push_back(dotReference->Instantiate(contentDots.Get()).Get<Toggle>());
}

/// "from" is the side from which the new card slides in: -1 left, 1 right, 0 not at all.
void UIFeaturedOffers::Show(int index, int from) {
    shownFor = 0;
    if (items.empty()) return;
    int count = int(items.size());
    // The list must not be empty here: with a count of 0 the upper bound would be -1, below the
    // lower one, which std::clamp doesn't allow.
    currentIndex = std::clamp(index, 0, count - 1);
    leftButton->SetInteractable(currentIndex > 0);
    rightButton->SetInteractable(currentIndex < count - 1);
    for (int i = 0; i < count; ++i) items[i].card->SetActive(i == currentIndex);
    for (std::size_t i = 0; i < dots.size(); ++i) dots[i]->Set(int(i) == currentIndex);
    titleText->SetLocalized(items[currentIndex].title);
    auto& card = *items[currentIndex].card->Get<Element>();
    if (from != 0) {
        card.SetAnchoredPosition({float(from) * 500, 0});
        ElementTween::Slide(card, {0, 0}, 0.5f, Clock::Real);
    }
}

/// Shows the next offer when its time has come, in a circle. The time stands still while the platform asks whether to buy this one.
void UIFeaturedOffers::OnFrame() {
    if (items.size() < 2 || (shownFor += ServicePrompts::GetTimeToAct()) < timeToChange) return;
    // With three cards, index 2 leads to (2 + 1) % 3 = 0. The first card then also slides in from
    // the right.
    Show((currentIndex + 1) % int(items.size()), 1);
}

std::string UIFeaturedOffers::PackName() const {
    std::string names;
    // Names the cards of the whole circle, not only the visible one.
    for (auto& item : items)
        if (auto* card = item.card->Get<UIBundleStore>()) names += (names.empty() ? "" : ", ") + card->PackName();
    return names;
}
