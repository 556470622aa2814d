#include "game/allies/screens/UIAlliesRecruit.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Toggle.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/allies/AllyFaces.h"
#include "game/allies/screens/UIRecruitAlly.h"
#include "game/audio_fx/sound/RaritySounds.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/economy/KV_Currency.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/widgets/InterfaceParts.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIDropAlly);
REGISTER(UIAlliesRecruit);

// ---- a card

void UIDropAlly::Setup(const Ref<::AllyData>& ally, bool isNewKind, float startHeight) {
    allyData = ally;
    isNew = isNewKind;
    AllyFaces::Show(*icon, ally);
    rarity->Setup(AsRarity(ally->Rarity));
    rand->Get<Element>()->SetSurface(std::string(EnumName(ally->Rarity)));
    nameText->SetText(ally->Name);
    rand->SetActive(true);
    newMark->SetActive(false);
    if (glow) glow->SetActive(false);
    GetObject().SetActive(true);
    Tween::KillAll(content.Get());
    content->SetLocalScale(Vector3(1));
    content->SetLocalPosition({0, startHeight, 0});
}

void UIDropAlly::Show() {
    Tween::MoveLocally(*content, Vector3(0), 0.25f, Clock::Real).SetEase(Ease::OutBack).OnComplete(this, &UIDropAlly::Land);
}

void UIDropAlly::Land() {
    Tween::PunchScale(*content, Vector3(0.12f), 0.25f, Clock::Real, 6);
    After(this, 0.06f, Clock::Real, [this] {
        rand->SetActive(false);
        newMark->SetActive(isNew);
        if (glow) glow->SetActive(allyData->Rarity >= AllyRarity::Epic);
    });
}

void UIDropAlly::CollectAnimation(Vector3 target, float seconds) {
    Tween::KillAll(content.Get());
    Tween::Move(*content, target, seconds, Clock::Real).SetEase(Ease::InBack);
    Tween::Scale(*content, 0, seconds, Clock::Real).SetEase(Ease::InBack);
}

// ---- the window

static constexpr std::string_view recruitAlert = "Allies/Recruit";

void UIAlliesRecruit::OnFirstFrame() {
    for (int kind : TheRoster().collection->AlliesUnlocked()) met.insert(kind);
    TheAllies().showDropAllies->Register(this, &UIAlliesRecruit::Show);
    for (auto* again : {&recruitAnotherX1, &recruitAnotherX10}) (*again)->purchase = [this](auto& offer) { OpenAnother(offer); };
    collectButton->SetupOnClick([this] { OnClickCollect(); });
    stopButton->SetupOnClick([this] { StopAutomatically(); });
    if (alliesTab) alliesTab->OnClose.Register(this, [] { KV_AlertManager::RemoveAlert(recruitAlert); });
    KV_AlertManager::OnAsk().Register(this, [&offer = *recruitAnotherX1->allyRecruitData](const Mark& mark) {
        mark(recruitAlert, offer.mainPrice.CanBuy() && offer.HasSpace());
    });
}

static std::ptrdiff_t CountOwned(int kind) {
    auto count = [kind](auto& allies) { return std::ranges::count(allies, kind, &AllySave::IndexAlly); };
    return count(TheRoster().AlliesStorage()) + count(TheRoster().AlliesSlot());
}

/// Queues the allies, in groups if there are more than cards. A kind isn't new if it came before without this window, as bought ones do.
void UIAlliesRecruit::Show(const DropAllies& drop) {
    auto& allies = drop.Allies;
    for (auto& ally : allies)
        if (int kind = TheRoster().GetIndexAlly(ally); met.insert(kind).second && CountOwned(kind) <= std::ranges::count(allies, ally)) newKinds.insert(kind);
    for (std::size_t from = 0; from < allies.size(); from += cards.size())
        waiting.emplace_back(allies.begin() + std::ptrdiff_t(from), allies.begin() + std::ptrdiff_t(std::min(from + cards.size(), allies.size())));
    if (!std::exchange(isShowing, true)) LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {this, &UIAlliesRecruit::ShowNext});
}

void UIAlliesRecruit::ShowNext() {
    isShowing = collected = !waiting.empty();
    if (!isShowing) {
        if (IsOpen()) Close();
        return;
    }
    Kinds allies = std::move(waiting.front());
    waiting.pop_front();
    isFirst = TheRoster().AmountRecruited() == int(allies.size());
    HideButtons();
    if (automaticallyOn && !CanRepeat()) StopAutomatically();
    stopButton->SetActive(automaticallyOn);
    Open();
    ShowTexts(int(allies.size()));
    ArrangeCards(allies);
    StopRoutine(reveal);
    reveal = StartRoutine(Reveal());
}

void UIAlliesRecruit::ShowTexts(int amount) {
    title->SetLocalized(amount == 1 ? LOC_One : LOC_Many, amount);
    about->SetLocalized(isFirst ? LOC_First : LOC_About);
    benchText->SetText(fmt::format("{}/{}", TheRoster().AlliesStorage().size(), TheAllies().bench->AmountSlots()));
}

void UIAlliesRecruit::ArrangeCards(const Kinds& allies) {
    for (auto& card : cards) card->Hide();
    activesDropAllies.clear();
    cardsContent->SetLocalScale(Vector3(allies.size() == 1 ? 1.6f : 1.f));  // a single card is larger
    std::size_t first = int(allies.size()) <= amountInMiddle ? std::size_t(firstInMiddle) : 0;
    for (std::size_t i = 0; i < allies.size(); ++i) {
        auto& card = activesDropAllies.emplace_back(cards[first + i]);
        card->Setup(allies[i], newKinds.erase(TheRoster().GetIndexAlly(allies[i])) > 0, startHeight);
    }
}

Routine UIAlliesRecruit::Reveal() {
    for (auto& card : std::vector(activesDropAllies)) {
        raritySounds->Play(AsRarity(card->AllyData()->Rarity));
        card->Show();
        co_await RealSeconds{timeBetween};
    }
    if (automaticallyOn) co_await RealSeconds{0.5};
    collected = false;
    if (!automaticallyOn || !RepeatLastPurchase()) ShowButtons();
    co_await NextFrame{};
    RaiseIfSet(onEndOpenAlliesGacha);
}

void UIAlliesRecruit::HideButtons() {
    for (SceneObject* group : {&collectButton->GetObject(), recruitAgain.Get(), automaticContent.Get()}) group->SetActive(false);
}

void UIAlliesRecruit::ShowButtons() {
    StopAutomatically();
    for (SceneObject* group : {&collectButton->GetObject(), recruitAgain.Get(), automaticContent.Get()}) {
        group->SetActive(true);
        group->SetLocalScale(Vector3(0));
        Tween::Scale(*group, 1, 0.5f, Clock::Real).SetEase(Ease::OutBounce);
    }
}

// ---- and on

void UIAlliesRecruit::Collect() {
    if (std::exchange(collected, true)) return;
    HideButtons();
    for (auto& card : activesDropAllies) card->CollectAnimation(benchAllies->GetObject().GetPosition(), timeCollect * 0.8f);
    benchAllies->Punch(0.35f, timeCollect * 0.8f);
    flying = After(this, timeCollect * 1.2f, Clock::Real, [this] { ShowNext(); });
}

void UIAlliesRecruit::OnClickCollect() {
    if (!collected) RaiseIfSet(onCollectAllies);
    Collect();
}

/// Pays before it collects the cards on the screen: they stay if the player can't pay, or breaks off a video.
void UIAlliesRecruit::OpenAnother(const Ref<AllyRecruitData>& offer) {
    if (collected) return;
    allyRecruitData = offer;
    isMainPrice = offer->mainPrice.CanBuy();
    automaticallyOn = automatically->IsOn();
    offer->Buy("popup_recruit", "open_another", [self = Ref(this)] { if (self) self->Collect(); });
}

/// Automatic recruiting never changes to the secondary price by itself.
bool UIAlliesRecruit::CanRepeat() const {
    return allyRecruitData && allyRecruitData->CanPurchase() && (!isMainPrice || allyRecruitData->mainPrice.CanBuy());
}

/// Returns true if it was paid at once. Anything else, such as a video, ends the automatic recruiting.
bool UIAlliesRecruit::RepeatLastPurchase() {
    if (!CanRepeat()) return false;
    OpenAnother(allyRecruitData);
    return collected;
}

void UIAlliesRecruit::StopAutomatically() {
    allyRecruitData = nullptr;
    automaticallyOn = false;
    automatically->Set(false);
    stopButton->SetActive(false);
}

void UIAlliesRecruit::OnClose() {
    StopAutomatically();
    StopRoutine(reveal);
    flying.Kill();  // or it would close the window on the next allies
    waiting.clear();
    isShowing = false;
    if (std::exchange(isFirst, false)) TheAllies().showBench->Raise();
}
