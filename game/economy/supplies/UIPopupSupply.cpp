#include "game/economy/supplies/UIPopupSupply.h"
#include "engine/system/Random.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/RaritySounds.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UISupplyDrop);
REGISTER(UIPopupSupply);

void UISupplyDrop::Setup(const CardFind& found) {
    rarity = found.rarity;
    icon->SetSprite(found.icon);
    background->SetSurface(std::string(EnumName(rarity)));
    nameText->SetText(found.name);
    textAmount->SetText(found.amount > 1 ? fmt::format("×{}", found.amount) : "");
    cardsText->SetText(found.cardsText);
    cardsBar->SetFill(found.cardsShare);
    cardsBar->SetPictureSurface(found.canUpgrade ? "mossBar" : "emberBar");
    newMark->SetActive(found.isNew);
    Tween::KillAll(body.Get());
    body->SetLocalPosition(Vector3(0));
    body->SetLocalScale(Vector3(0));
}

/// The best ones come nearer before they take their place.
void UISupplyDrop::Show(float moment) {
    constexpr float secondsBack = 0.2f;
    Tween::Scale(*body, moment > 0 ? 1.25f : 1, 0.5f, Clock::Real).SetEase(Ease::OutBounce).SetDelay(0.1f);
    if (moment > 0) Tween::Scale(*body, 1, secondsBack, Clock::Real).SetDelay(moment - secondsBack);
}

/// They draw together first, each on its side of the middle.
void UISupplyDrop::CollectAnimation(Vector3 middle, Vector3 target, float time) {
    auto beside = [unit = background->GetPixelsPerUnit()](float centre, float own) { return centre + (centre < own ? 1 : -1) * Random::Range(30.f, 80.f) * unit; };
    Vector3 own = body->GetPosition();
    own.y = beside(middle.y, own.y), own.x = beside(middle.x, own.x);
    Tween::Move(*body, own, time * 0.75f, Clock::Real).SetEase(Ease::InBounce);
    Tween::Move(*body, target, time * 0.25f, Clock::Real).SetEase(Ease::Linear).SetDelay(time * 0.75f);
    Tween::Scale(*body, 0, 0.1f, Clock::Real).SetDelay(std::max(0.f, time - 0.1f));
}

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
    openAnotherButton->Get<Button>()->SetPrice(own > 0 ? "" : price);  // whoever hurries through his free ones doesn't mean it
    stopButton->UpdateLabelText("supply.Next"_text.Get(price));
    badge->SetActive(own > 0);
    freeText->SetText(KV_KiloFormat::FormatNumberNoCase(own));
}

UISupplyDrop& UIPopupSupply::GetCard(std::size_t place) {
    if (place == warmedSupplies.size()) warmedSupplies.push_back(templateSupplyDrop->Instantiate(contentSupply.Get()).Get<UISupplyDrop>());
    return *warmedSupplies[place];
}

void UIPopupSupply::Show(const std::vector<CardFind>& cards) {
    if (cards.empty()) return;
    bool follow = IsOpen() && isRevealing;  // those that are just appearing
    if (!follow) found.clear();
    std::size_t first = found.size();
    for (auto* list : {&found, &unseen}) list->insert(list->end(), cards.begin(), cards.end());
    std::size_t count = found.size();
    contentSupply->Get<Element>()->SetColumns(count == 4 ? 2 : count == 7 || count > 9 ? 4 : 3);  // all in view, none alone
    for (std::size_t i = first; i < std::max(found.size(), warmedSupplies.size()); ++i) {
        UISupplyDrop& card = GetCard(i);
        card.GetObject().SetActive(i < found.size());
        if (i < found.size()) card.Setup(found[i]);
    }
    title->SetText(supply->isOpening || found.size() > 1 ? LOC_Title.Get() : cards.front().name);
    if (follow) return;
    for (auto& part : toOpenAnother) part->SetActive(supply->isOpening);
    scroll->ScrollToTop();
    buttons->SetActive(false);
    if (automaticallyOn && !supply->CanOpen()) StopAutomatically();
    stopButton->SetActive(automaticallyOn);
    LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {this, &UIWindow::Open});
    KV_AudioHelper::Play(supplyOpen);
    StopRoutine(reveal);
    isRevealing = true;
    reveal = StartRoutine(Reveal());
}

void UIPopupSupply::OnClose() {
    StopAutomatically();
    supply->OnCardsSeen(std::exchange(unseen, {}));
}

Routine UIPopupSupply::Reveal() {
    co_await RealSeconds{0.3};
    for (std::size_t i = 0; i < found.size(); ++i) {
        UISupplyDrop& card = *warmedSupplies[i];
        raritySounds->Play(card.Rarity());
        float moment = raritySounds->moments.Get(card.Rarity());
        card.Show(moment);
        scroll->ScrollTo(*card.background, timeBetween);
        co_await RealSeconds{std::max(moment, timeBetween)};
    }
    collected = isRevealing = false;
    if (automaticallyOn) co_await RealSeconds{0.5};
    if (automaticallyOn) {  // he may still say stop, also while they fly
        Collect([this] { automaticallyOn ? Purchase() : Close(); });
        co_return;
    }
    buttons->SetActive(true);
    openAnotherButton->SetInteractable(supply->CanOpen());
    buttons->SetLocalScale(Vector3(0));
    Tween::Scale(*buttons, 1, 0.5f, Clock::Real).SetEase(Ease::OutBounce);
}

void UIPopupSupply::Collect(std::function<void()> then) {
    if (std::exchange(collected, true)) return;
    KV_AudioHelper::Play(supplyCollect);
    buttons->SetActive(false);
    FlyToHero();
    After(this, timeCollect, Clock::Real, std::move(then));
}

/// His button is seen above this window until they are there.
void UIPopupSupply::FlyToHero() {
    Vector3 middle(contentSupply->Get<Element>()->GetMiddle(), 0), target = middle;
    if (auto dock = sectionButtons->GetObject(heroDock)) target = Vector3(dock->Get<Element>()->GetMiddle(), 0);
    for (std::size_t i = 0; i < found.size(); ++i) warmedSupplies[i]->CollectAnimation(middle, target, timeCollect);
    sectionButtons->OverrideCanvas(true, false, heroDock);
    contentSupply->GetOrAdd<Canvas>().SetOrder(90);  // their list doesn't cut them off
    After(this, timeCollect, Clock::Real, [this] {
        sectionButtons->OverrideCanvas(false, false, heroDock);
        if (auto* canvas = contentSupply->Get<Canvas>()) Destroy(*canvas);
    });
}

void UIPopupSupply::OnClickCollect() {
    Collect([this] { if (!isRevealing) Close(); });  // others may have come while these flew off
}

void UIPopupSupply::OnClickOpenAnother() {
    automaticallyOn = automatically->IsOn();
    Collect([this] { Purchase(); });
}

/// What it holds comes back as the next thing to show.
void UIPopupSupply::Purchase() {
    if (!supply->Open()) Close();
}

void UIPopupSupply::StopAutomatically() {
    automaticallyOn = false;
    automatically->Set(false);
    stopButton->SetActive(false);
}
