/*
 * Shows one kind of card and moves it from the crate to its place and on to the hero's section.
 * Setup must come first: it leaves the body at scale 0, by which Fly knows that no card has
 * arrived yet. landing and turning hold the delayed ends of a flight and a turn. A new flight or
 * turn completes a landing early, while Settle drops both and puts the card at rest, face up.
 */
#include "game/economy/supplies/UISupplyDrop.h"
#include "engine/system/Random.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/look/Surface.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/audio_fx/sound/RaritySounds.h"
#include "game/economy/supplies/CardSupply.h"

REGISTER(UISupplyDrop);

static constexpr float flightSeconds = 0.2f, flipSeconds = 0.07f;  // flipSeconds: half a turn

void UISupplyDrop::Setup(const CardFind& found) {
    // Before Settle, whose call to Rest writes the number from count.
    count = 0;
    Settle();  // also clears the number of the last supply
    rarity = found.rarity;
    icon->SetSprite(found.icon);
    background->SetSurface(std::string(EnumName(rarity)));
    rays->SetColor(background->GetSurface().look->above);
    nameText->SetText(found.name);
    ShowProgress(found);
    newMark->SetActive(found.isNew);
    // Settle has hidden the back and Rest has set the scale to 1, so both are set again after it.
    back->SetActive(found.isNew);
    body->SetLocalScale(Vector3(0));
}

void UISupplyDrop::ShowProgress(const CardFind& found) {
    cardsText->SetText(found.cardsText);
    cardsBar->SetFill(found.cardsShare);
    cardsBar->SetPictureSurface(found.canUpgrade ? "mossBar" : "emberBar");
}

void UISupplyDrop::SetLarge(bool isLarge) {
    Get<Element>()->SetSize(isLarge ? Vector2(408, 440) : Vector2(318, 344));
    icon->Get<Element>()->SetSize(Vector2(isLarge ? 220.f : 156.f));
}

float UISupplyDrop::GetMoment() const { return raritySounds->moments.Get(rarity); }

// ---- out of the crate

/// The first of a kind flies in as the card itself. Of all others only the picture flies, and vanishes in the card.
float UISupplyDrop::Fly(const Ref<Element>& from) {
    bool isFirst = body->GetLocalScale() == Vector3(0);
    // Another copy may come before the last one has landed. Landing that one now keeps its Rest
    // from hiding the new picture in mid-flight.
    landing.CompleteNow();
    SceneObject& what = isFirst ? *body : flying->GetObject();
    if (!isFirst) flying->SetSprite(icon->GetSprite());
    // The real picture would give away a card that is still face down.
    if (!isFirst && IsFaceDown()) flying->SetIcon("card-random");
    what.SetActive(true);
    what.SetPosition(Vector3(from->GetMiddle(), 0));
    Tween::MoveLocally(what, Vector3(0), flightSeconds, Clock::Real).SetEase(Ease::OutQuad);
    Tween::Scale(what, 1, flightSeconds, Clock::Real).SetFrom(Vector3(0.2f)).SetEase(Ease::OutQuad);
    landing = After(this, flightSeconds, Clock::Real, [this] { Land(); });
    // For the same reason a face-down card sounds like a common one; its true sound follows in
    // ShowFace.
    raritySounds->Play(IsFaceDown() ? Rarity::Common : rarity);
    // The pause that the caller may add. Copies get none, and a face-down card has its moment in
    // Turn.
    return isFirst && !IsFaceDown() ? GetMoment() : 0;
}

/// A card of high rarity stays enlarged for a moment.
void UISupplyDrop::Land() {
    bool isBest = !IsFaceDown() && GetMoment() > 0;
    // Before the tween below, since Rest stops whatever moves the body.
    Rest();
    Tween::Scale(*body, 1, 0.15f, Clock::Real).SetFrom(Vector3(isBest ? 1.3f : 1.12f)).SetDelay(isBest ? 0.4f : 0);
}

void UISupplyDrop::Rest() {
    flying->GetObject().SetActive(false);
    textAmount->SetText(count > 1 ? fmt::format("×{}", count) : "");
    // Tweens still running would overwrite the position and scale set below.
    Tween::KillAll(body.Get());
    if (auto* canvas = body->Get<Canvas>()) Destroy(*canvas);
    body->SetLocalPosition(Vector3(0));
    body->SetLocalScale(Vector3(1));
}

/// Moves the card to the middle, pauses, turns it face up and moves it back to its place.
float UISupplyDrop::Turn(Vector2 middle, float seconds, bool isLast) {
    constexpr float large = 1.5f, coming = 0.1f, going = 0.16f;
    landing.CompleteNow();
    // Landing starts a tween that shrinks the card to its normal size, which would work against
    // the sequence below.
    Tween::KillAll(body.Get());
    body->GetOrAdd<Canvas>().SetOrder(52);  // above all other cards
    // For 0.45 seconds and a rarity without a moment, the face appears after 0.27 and the card
    // sets off home after 0.45, while the next one may already come. The last card takes the full
    // 0.45 until its face appears and then stays about 0.3 longer. A longer moment of the rarity
    // extends the stay.
    const float turns = isLast ? seconds : 0.6f * seconds, all = std::max(seconds, GetMoment());
    turning = TweenSequence(this, Clock::Real)
                  .Append(Tween::Move(*body, Vector3(middle, 0), coming, Clock::Real))
                  .Join(Tween::Scale(*body, large, coming, Clock::Real).SetEase(Ease::OutBack))
                  .Wait(std::max(0.f, turns - coming - flipSeconds))
                  .Append(Tween::Scale(*body, {0, large, 1}, flipSeconds, Clock::Real).SetEase(Ease::InQuad))
                  .Call(this, &UISupplyDrop::ShowFace)
                  .Append(Tween::Scale(*body, large, flipSeconds, Clock::Real)).Wait(isLast ? 0.3f + all - seconds : all - turns - flipSeconds)
                  .Append(Tween::MoveLocally(*body, Vector3(0), going, Clock::Real)).Join(Tween::Scale(*body, 1, going, Clock::Real))
                  .Call(this, &UISupplyDrop::Rest)
                  .Run();
    // Leaves out the way back, so turns of several cards overlap a little.
    return all;
}

void UISupplyDrop::ShowFace() {
    back->SetActive(false);
    raritySounds->Play(rarity);
    rays->GetObject().SetLocalScale(Vector3(0.3f));
    // The rays start afresh for each turn, grow for 0.25 seconds and begin to fade at 0.3.
    rays->Get<Element>()->SetAlpha(0.7f);
    Tween::Scale(rays->GetObject(), 1, 0.25f, Clock::Real).SetEase(Ease::OutBack);
    ElementTween::Fade(*rays->Get<Element>(), 0, 0.5f, Clock::Real).SetDelay(0.3f);
}

void UISupplyDrop::Settle() {
    // Killed rather than completed, so that no delayed Land, ShowFace or Rest comes after the card
    // is settled.
    landing.Kill();
    turning.Kill();
    Rest();
    back->SetActive(false);
    Tween::KillAll(rays->Get<Element>());
    rays->Get<Element>()->SetAlpha(0);
}

// ---- the flight to the hero's section

/// The cards first draw together, each on its own side of the middle, and then fly to the target.
void UISupplyDrop::CollectAnimation(Vector3 middle, Vector3 target, float time) {
    // First, so that the position read below is the card's resting place and no older tween moves
    // it.
    Settle();
    auto beside = [unit = background->GetPixelsPerUnit()](float centre, float own) {
        // With the middle at 500, a card at 700 goes to between 530 and 580 if unit is 1, and one
        // at 300 to between 420 and 470.
        return centre + (centre < own ? 1 : -1) * Random::Range(30.f, 80.f) * unit;
    };
    Vector3 own = body->GetPosition();
    own.y = beside(middle.y, own.y);
    own.x = beside(middle.x, own.x);
    Tween::Move(*body, own, time * drawsTogether, Clock::Real).SetEase(Ease::InBounce);
    // Starts when the first move ends, so both together take exactly the given time.
    Tween::Move(*body, target, time * (1 - drawsTogether), Clock::Real).SetEase(Ease::Linear).SetDelay(time * drawsTogether);
    // Shrinks the card during the last 0.1 seconds, or from the start if the whole flight is
    // shorter.
    Tween::Scale(*body, 0, 0.1f, Clock::Real).SetDelay(std::max(0.f, time - 0.1f));
}
