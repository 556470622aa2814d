/*
 * Builds a card for each configured challenge when the tab starts, and puts a question between a
 * card's enter button and ChallengeManager. The card hands itself to OpenPopupConfirm, which shows
 * the name, the price and the picture of its challenge; the positive button then starts the
 * purchase through EnterChallenge.
 */
#include "game/progression/challenges/UIChallenges.h"
#include "engine/data/Registry.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/challenges/UIChallenge.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/render/StillPicture.h"

REGISTER(UIChallenges);

void UIChallenges::OnTabStart() {
    for (auto& challenge : configuration->Challenges) {
        auto& card = *challenge->Card->Instantiate(contentChallenges.Get()).Get<UIChallenge>();
        card.Setup(challenge, [this](UIChallenge& chosen) { OpenPopupConfirm(chosen); });
        uiChallenges.emplace_back(&card);
    }
}

void UIChallenges::OnOpen() {
    KV_AlertManager::RemoveAlert(ChallengesConfiguration::alert);
    scrollRect->ScrollToTop();
    // Keys may have been used or come back since the page was last open, so the cards are drawn
    // again.
    for (auto& card : uiChallenges) card->UpdateVisual();
}

/// Removes the red dots for keys: a player who has seen them and doesn't want to play is reminded only by new keys, or when
/// he comes back after hours.
void UIChallenges::OnClose() {
    TheInterface().closeConfirm->Raise();
    KV_AlertManager::See(ChallengesConfiguration::alert);
}

void UIChallenges::OpenPopupConfirm(UIChallenge& card) {
    using Colour = KV_SkeletalButton::ButtonColor;
    auto& challenge = *card.Challenge();
    // The same test as in UIChallenge::ShowPrice, so that the confirming button has the colour of
    // the button on the card.
    bool isVideo = challenge.GetState() == UIStateChallenge::RV && challenge.GetEntryWithoutKey().GetOffer() == CouponOrVideo::Offer::Video;
    TheInterface().openConfirm->Raise({.Title = challenge.NameLocalized.Get(),
                                    .Description = ChallengeManager::Instance()->GetChallengeConfirmText(challenge),
                                    .PositiveButton = "challenges.Enter"_text.Get() + " " + challenge.GetPriceText(),
                                    .NegativeButton = notNow.Get(),
                                    .PositiveAction = [card = Ref<UIChallenge>(&card)] {
                                        // The card is tested twice, at the tap and again after the
                                        // coupon or video, since it may be gone by either time. It
                                        // is redrawn then because its state and price may have
                                        // changed.
                                        if (card) ChallengeManager::Instance()->EnterChallenge(card->Challenge(), [card] { if (card) card->UpdateVisual(); });
                                    },
                                    .PositiveButtonColor = isVideo ? Colour::Pink : Colour::Blue,
                                    .Panel = card.picture->Get<StillPicture>()->stage.Get()});
}
