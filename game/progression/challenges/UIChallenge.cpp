/*
 * Draws a challenge's card from its configuration and passes the player's taps back to it. Setup
 * binds the buttons and ends with a first drawing; later changes of difficulty, offer or keys come
 * back through UpdateVisual, which chooses between the locked and the open look. The card keeps no
 * difficulty or key count of its own but asks the configuration at each drawing, so Setup has to
 * come first.
 */
#include "game/progression/challenges/UIChallenge.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/products/IAPItemData.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIChallenge);

void UIChallenge::Setup(const Ref<ChallengeConfiguration>& of, OnEnter enter) {
    challenge = of;
    onEnter = std::move(enter);
    uIAlert->Setup(challenge->Alert + "/Next");
    uIAlertEnter->Setup(challenge->Alert + "/Challenge");
    prevButton->onClick.Register(this, [this] { ChangeDifficulty(-1); });
    nextButton->onClick.Register(this, [this] { ChangeDifficulty(1); });
    enterButton->onClick.Register(this, &UIChallenge::Enter);
    lockedChallengeButton->onClick.Register(this, [this] { UIWarnings::ShowWarn(challenge->GetLockedText()); });
    buttonGetKeys->onClick.Register(this, [this] { TheStore().openStore->Raise(challengeBundle->Reference); });
    CouponOrVideo::Watch({this, &UIChallenge::UpdateVisual});
    // Passes false without asking IsLocked, so the card looks open at once; the next UpdateVisual
    // asks again.
    TheTutorial().setChallengeVisualUnlocked->Register(this, [this](ChallengeType type) { if (type == challenge->Type) Show(false); });
    // A step of 0 draws the card for the first time, and marks the red dot as seen if the highest
    // open difficulty is already chosen.
    ChangeDifficulty(0);
}

void UIChallenge::ChangeDifficulty(int delta) {
    challenge->ChangeDifficulty(delta);
    if (challenge->ChallengeDifficulty() >= challenge->GetMaxDifficulty()) uIAlert->See();
    UpdateVisual();
}

void UIChallenge::UpdateVisual() { Show(challenge->IsLocked()); }

void UIChallenge::Show(bool isLocked) {
    content->SetActive(!isLocked);
    lockState->SetActive(isLocked);
    greySky->SetActive(isLocked);
    picture->SetGrey(isLocked);
    // The difficulty and the price aren't refreshed while the card is locked; the first drawing
    // after it opens does that.
    if (isLocked) return lockedText->SetText(challenge->GetLockedText());
    ShowDifficulty();
    ShowPrice();
}

void UIChallenge::ShowDifficulty() {
    int difficulty = challenge->ChallengeDifficulty();
    difficultyNumberText->SetText(std::to_string(difficulty));
    rewardText->SetText(challenge->GetRewardText(false));
    // With difficulties 1 to 3 open, 1 shows just the next button, 2 shows both and 3 just the
    // previous one.
    prevButton->GetObject().Get<Element>()->SetVisible(difficulty > challenge->GetMinDifficulty());
    nextButton->GetObject().Get<Element>()->SetVisible(difficulty < challenge->GetMaxDifficulty());
}

void UIChallenge::ShowPrice() {
    priceText->SetText(challenge->GetPriceText());
    UIStateChallenge state = challenge->GetState();
    // In the RV state the offer may also be something other than a video; the button is then blue,
    // not pink.
    bool isVideo = state == UIStateChallenge::RV && challenge->GetEntryWithoutKey().GetOffer() == CouponOrVideo::Offer::Video;
    ShowGetKeys(state != UIStateChallenge::Normal);
    // A grey button still takes taps, because Enter answers them with the reason.
    enterButton->SetColour(state == UIStateChallenge::Off ? "Grey" : isVideo ? "Pink" : "Blue");
    ShowNewKeys();
}

void UIChallenge::OnFrame() {
    // Keeps the countdown running while it is visible. Once hidden, it takes an UpdateVisual to
    // bring it back.
    if (newKeys->IsActive()) ShowNewKeys();
}

void UIChallenge::ShowNewKeys() {
    bool isWaiting = challenge->KeysUsed() > 0;
    newKeys->SetActive(isWaiting);
    if (!isWaiting) return;
    TimeSpan left = challenge->TimeLeftToObtain();
    if (left > TimeSpan{}) return newKeysText->SetText(Utility::ShortTime(left.TotalSeconds()));
    // The time is up while the card is in view. UpdateVisual leads back into this method through
    // ShowPrice, so it relies on DailyEarnKey having left either no used key or a time above zero;
    // otherwise the two would call each other without end.
    challenge->DailyEarnKey();
    UpdateVisual();
}

/// Shows the button with a delay, so that a tap meant for what was in its place doesn't hit it.
void UIChallenge::ShowGetKeys(bool isShown) {
    SceneObject& button = buttonGetKeys->GetObject();
    // Drops a wait that is still running, or it would show the button after the state has changed.
    // A redraw within the two seconds therefore starts the wait anew.
    delayToShowGetKeys.Kill();
    if (!isShown || !challengeBundle->CheckUnlock()) return button.SetActive(false);
    if (!button.IsActive()) delayToShowGetKeys = After(this, 2, Clock::Real, [this] { buttonGetKeys->GetObject().SetActive(true); });
}

void UIChallenge::Enter() {
    // Off alone is refused here: an entry by coupon or video goes on to the page like one paid
    // with a key.
    if (challenge->GetState() != UIStateChallenge::Off) return onEnter(*this);
    if (challenge->InCooldown()) RewardManager::CooldownWarn();
    else UIWarnings::ShowWarn(comeBackTommorow.Get());
}
