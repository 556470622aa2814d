#include "game/economy/supplies/UIPopupSupply.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/supplies/SupplyCrate.h"
#include "game/economy/supplies/UISupplyDrop.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIPopupSupply);

static constexpr float secondsToCards = 0.3f;  // until the first card, if no crate has to open before it

void UIPopupSupply::OnFirstFrame() {
    supply->OnShowCards.Register(this, &UIPopupSupply::Show);
    closeButton->SetupOnClick([this] { OnClickCollect(); });
    openAnotherButton->SetupOnClick([this] { OnClickOpenAnother(); });
    openAnotherButton->Get<Button>()->onClickDisabled.Register(this, [this] { supply->GetPrice().Refuse(); });
    stopButton->SetupOnClick([this] { StopAutomatically(); });
    supply->Watch({this, &UIPopupSupply::UpdateOpenAnotherText});
    UpdateOpenAnotherText();
}

void UIPopupSupply::UpdateOpenAnotherText() {
    int own = supply->GetOwn();
    std::string price = own > 0 ? LOC_Free.Get() : supply->GetPrice().GetTextPrice();
    openAnotherButton->UpdateTitleText(price);
    openAnotherButton->Get<Button>()->SetPrice(own > 0 ? "" : price);  // a fast tap meant for a free one doesn't pay
    stopButton->UpdateLabelText("supply.Next"_text.Get(price));
    for (auto& text : stockTexts) {
        text->GetObject().GetParent()->SetActive(own > 0);
        text->SetText(KV_KiloFormat::FormatNumberNoCase(own));
    }
}

UISupplyDrop& UIPopupSupply::GetCard(std::size_t place) {
    if (place == warmedSupplies.size()) warmedSupplies.push_back(templateSupplyDrop->Instantiate(contentSupply.Get()).Get<UISupplyDrop>());
    return *warmedSupplies[place];
}

void UIPopupSupply::Show(const std::vector<CardFind>& cards) {
    if (cards.empty()) return;
    bool follow = std::exchange(isRevealing, true);  // adds to cards that are appearing or wait for LevelBreak
    if (!follow) {
        found.clear();
        places.clear();
        kinds = dealt = 0;
    }
    unseen.insert(unseen.end(), cards.begin(), cards.end());
    LayOut(cards);
    title->SetText(supply->isOpening || found.size() > 1 ? LOC_Title.Get() : cards.front().name);
    if (follow) return;
    isOutOfCrate = supply->isOpening;
    LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {this, &UIPopupSupply::Begin});
}

void UIPopupSupply::Begin() {
    for (auto& part : toOpenAnother) part->SetActive(isOutOfCrate);
    scroll->ScrollToTop();
    buttons->SetActive(false);
    if (automaticallyOn && !supply->CanOpen()) StopAutomatically();
    stopButton->SetActive(automaticallyOn);
    longestMoment = 0;
    Open();
    isOutOfCrate ? BringCrate() : void(KV_AudioHelper::Play(supplyOpen));
    StopRoutine(reveal);
    reveal = StartRoutine(Reveal());
}

/// Gives each kind of card found a place on the screen. Kinds that are new to the player come last.
void UIPopupSupply::LayOut(std::vector<CardFind> cards) {
    std::ranges::stable_partition(cards, [all = cards](const CardFind& card) {
        return std::ranges::none_of(all, [&](auto& other) { return other.isNew && other.what == card.what; });
    });
    for (auto& card : cards) {
        std::size_t same = std::ranges::find(found, card.what, &CardFind::what) - found.begin();
        places.push_back(same < found.size() ? places[same] : kinds++);
        UISupplyDrop& shown = GetCard(places.back());
        same == found.size() ? shown.Setup(card) : shown.ShowProgress(card);
        found.push_back(card);
    }
    int columns = kinds == 4 ? 2 : kinds == 7 || kinds > 9 ? 4 : 3;  // so that all are in view and none is alone in its row
    contentSupply->Get<Element>()->SetColumns(columns);
    for (std::size_t i = 0; i < warmedSupplies.size(); ++i) {
        warmedSupplies[i]->GetObject().SetActive(i < kinds);
        warmedSupplies[i]->SetLarge(columns < 4);
    }
}

// ---- the crate

void UIPopupSupply::BringCrate() {
    constexpr float above = 2200;  // above the screen
    SceneObject& object = crate->GetObject();
    TheInterface().hideRewardObject->Raise();  // so that the crate's animation starts over
    TheInterface().showRewardObject->Raise(openingCrate);
    Tween::KillAll(&object);
    object.SetActive(true);
    object.SetLocalScale(Vector3(1));
    crate->SetAnchoredPosition({0, above});
    ElementTween::Slide(*crate, {0, 0}, SupplyCrate::secondsToLand, Clock::Real).SetEase(Ease::InQuad);
    Tween::PunchScale(object, {0.12f, -0.16f, 0}, SupplyCrate::secondsToBurst - SupplyCrate::secondsToLand, Clock::Real).SetDelay(SupplyCrate::secondsToLand);
}

void UIPopupSupply::TakeCrateAway() {
    SceneObject& object = crate->GetObject();
    if (!object.IsActiveSelf()) return;
    Tween::KillAll(&object);
    Tween::Scale(object, 0, 0.2f, Clock::Real).SetEase(Ease::InBack).OnComplete(this, [this] {
        crate->GetObject().SetActive(false);
        TheInterface().hideRewardObject->Raise();
    });
}

void UIPopupSupply::OnClose() {
    StopAutomatically();
    StopRoutine(reveal);
    isRevealing = false;
    TakeCrateAway();
    supply->OnCardsSeen(std::exchange(unseen, {}));
}

// ---- the cards

float UIPopupSupply::GetSecondsToFirst() const { return crate->GetObject().IsActiveSelf() ? SupplyCrate::secondsToBurst : secondsToCards; }

/// Spreads the total time, timeBetween for each card, over everything that is shown, so that the crate and the turning of new
/// cards cost no extra time. When supplies open automatically one after the other, cards are dealt as quickly as possible.
UIPopupSupply::Pace UIPopupSupply::GetPace() const {
    constexpr float quickDeal = 0.04f, calmDeal = 0.12f, quickTurn = 0.15f, calmTurn = 0.45f;
    float cards = float(found.size()), turned = float(std::ranges::count(found, true, &CardFind::isNew));
    float left = secondsToCards + timeBetween * cards - GetSecondsToFirst();
    float turn = std::clamp((left - quickDeal * cards) / std::max(1.f, turned), quickTurn, calmTurn);
    return {automaticallyOn ? quickDeal : std::clamp((left - turn * turned) / cards, quickDeal, calmDeal), turn};
}

Routine UIPopupSupply::Reveal() {
    co_await RealSeconds{GetSecondsToFirst()};
    bool fits = scroll->GetContentSize().y <= scroll->GetViewSize().y + 1;
    LiftCards(fits ? std::optional(51) : std::nullopt);
    double next = Time::Unscaled();  // counted on, since a card may take less than a frame
    while (float seconds = ShowNext())
        if (next += seconds; next > Time::Unscaled()) co_await RealSeconds{next - Time::Unscaled()};
    co_await Finish();
}

/// Seconds to pause for a rare card. Only a card with a longer moment than all before it gets one, since later supplies are full
/// of rare cards.
float UIPopupSupply::WaitFor(float moment) {
    if (automaticallyOn || moment <= longestMoment) return 0;
    return longestMoment = moment;
}

/// Deals the next card or, once all are dealt, turns over the next new one. Returns the seconds until the following call; 0: all
/// has been shown.
float UIPopupSupply::ShowNext() {
    auto [deal, turn] = GetPace();
    if (dealt < found.size()) {
        UISupplyDrop& card = GetCard(places[dealt]);
        card.Add(found[dealt++].amount);
        scroll->ScrollTo(*card.background, deal);
        return std::max(deal, WaitFor(card.Fly(crate->GetObject().IsActiveSelf() ? crate : card.background)));
    }
    std::vector<UISupplyDrop*> waiting;
    for (std::size_t i = 0; i < kinds; ++i)
        if (warmedSupplies[i]->WaitsForTurn()) waiting.push_back(warmedSupplies[i].Get());
    return waiting.empty() ? 0 : waiting[0]->Turn(contentSupply->Get<Element>()->GetMiddle(), turn, waiting.size() == 1);
}

Routine UIPopupSupply::Finish() {
    TakeCrateAway();
    collected = isRevealing = false;
    if (automaticallyOn) co_await RealSeconds{0.5};
    if (automaticallyOn) {  // the player may still press stop, also while the cards fly
        Collect([this] { automaticallyOn ? Purchase() : Close(); });
        co_return;
    }
    buttons->SetActive(true);
    openAnotherButton->SetInteractable(supply->CanOpen());
    buttons->SetLocalScale(Vector3(0));
    Tween::Scale(*buttons, 1, 0.5f, Clock::Real).SetEase(Ease::OutBounce);
}

void UIPopupSupply::OnPointerClick(const PointerEvent&) {
    if (!isRevealing) return;
    StopRoutine(reveal);
    for (; dealt < found.size(); ++dealt) GetCard(places[dealt]).Add(found[dealt].amount);
    for (std::size_t i = 0; i < kinds; ++i) warmedSupplies[i]->Settle();
    reveal = StartRoutine(Finish());
    if (supply->GetOwn() == 0) openAnotherButton->Get<Element>()->ComeUnasked();  // a second quick tap doesn't pay for another
}

/// Draws the cards on a canvas of their own with that order, since their list would cut off cards that fly or grow. Without an
/// order they return to the list and can be scrolled.
void UIPopupSupply::LiftCards(std::optional<int> order) {
    if (order) contentSupply->GetOrAdd<Canvas>().SetOrder(*order);
    else if (auto* canvas = contentSupply->Get<Canvas>()) Destroy(*canvas);
}

void UIPopupSupply::Collect(std::function<void()> then) {
    if (std::exchange(collected, true)) return;
    KV_AudioHelper::Play(supplyCollect);
    buttons->SetActive(false);
    FlyToHero();
    After(this, timeCollect, Clock::Real, std::move(then));
}

/// Lets the cards fly to the hero's section button, which is drawn above this window until they arrive. While they draw together
/// they stay in their list: those that were scrolled out of view would else cover the title and the buttons.
void UIPopupSupply::FlyToHero() {
    Vector3 middle(contentSupply->Get<Element>()->GetMiddle(), 0), target = middle;
    if (auto dock = sectionButtons->GetObject(heroDock)) target = Vector3(dock->Get<Element>()->GetMiddle(), 0);
    for (std::size_t i = 0; i < kinds; ++i) warmedSupplies[i]->CollectAnimation(middle, target, timeCollect);
    sectionButtons->OverrideCanvas(true, false, heroDock);
    After(this, timeCollect * UISupplyDrop::drawsTogether, Clock::Real, [this] { LiftCards(90); });
    After(this, timeCollect, Clock::Real, [this] {
        sectionButtons->OverrideCanvas(false, false, heroDock);
        LiftCards({});
    });
}

void UIPopupSupply::OnClickCollect() {
    Collect([this] { if (!isRevealing) Close(); });  // more cards may have come while these flew off
}

void UIPopupSupply::OnClickOpenAnother() {
    automaticallyOn = automatically->IsOn();
    Collect([this] { Purchase(); });
}

/// Opens the next supply. Its cards arrive through Show().
void UIPopupSupply::Purchase() {
    if (!supply->Open()) Close();
}

void UIPopupSupply::StopAutomatically() {
    automaticallyOn = false;
    automatically->Set(false);
    stopButton->SetActive(false);
}
