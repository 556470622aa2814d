#include "game/tutorial/pointer/TutorialPointer.h"
#include "engine/data/Registry.h"
#include "engine/view/Screen.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/motion/Skeleton.h"
#include "engine/ui/pointer/Pointer.h"
#include "game/tutorial/TutorialReference.h"

REGISTER(TutorialPointer);

static constexpr float fadeSeconds = 0.3f, dragPause = 1;

void TutorialPointer::OnCreate() { Statics<Screen>().onResize.Register(this, &TutorialPointer::DragAnew); }

Vector3 TutorialPointer::AdjustPos(float x, float y, float z) {
    constexpr Vector2 drawnFor{1440, 2960};
    return {Vector2(x, y) * Screen::GetSize() / drawnFor, z};
}

Vector3 TutorialPointer::PlaceOf(const Ref<TutorialReference>& target, int index) const {
    auto& offset = configuration->Offset;
    return (target ? target->GetPosition(index) : Vector3(0)) + AdjustPos(offset.x, offset.y, offset.z);
}

Ref<SceneObject> TutorialPointer::GetTarget() const {
    bool isShown = configuration && configuration->Type == TutorialPoiterType::Click && configuration->Target1;
    return isShown ? configuration->Target1->GetObject(configuration->index1) : nullptr;
}

int TutorialPointer::ShowMeanwhile(const TutorialPointerConfiguration& shown) {
    auto before = current ? configuration : std::nullopt;
    int showingBefore = current, now = Show(shown);
    interrupted = before;
    interruptedShowing = showingBefore;
    return now;
}

int TutorialPointer::Show(const TutorialPointerConfiguration& shown) {
    sequence.Kill();
    interrupted.reset();
    current = ++showings;
    configuration = shown;
    pointer->SetActive(true);
    pointer->SetPosition(PlaceOf(shown.Target1, shown.index1));
    Surround(Vector2(1));
    glow->SetVisible(bool(GetTarget()));
    if (!group->GetObject().IsActive()) return current;
    Tween::KillAll(group.Get());
    ElementTween::Fade(*group, 1, fadeSeconds, Clock::Real).SetEase(Ease::OutBack).OnComplete(this, &TutorialPointer::OnShow);
    return current;
}

static Vector2 SizeOf(const SceneObject& target) {
    const Element* element = Element::Of(target);
    return element ? Vector2(element->GetRect().width, element->GetRect().height) : Vector2(100);
}

Vector2 TutorialPointer::FindHandSide(Vector2 place) {
    Vector2 way = Vector2(0.5f) - place / Screen::GetSize();
    bool isAside = std::abs(way.x) > 0.4f;  // elements at the left and right edge have neighbours above and below
    return isAside ? Vector2(way.x > 0 ? 1 : -1, 0) : Vector2(0, way.y < 0 ? -1 : 1);
}

void TutorialPointer::Surround(Vector2 pixels) {
    auto& frame = *pointer->Get<Element>();
    frame.SetSize(pixels / frame.GetPixelsPerUnit());
    Vector2 side = FindHandSide(Vector2(pointer->GetPosition()));
    hand->SetAt({0.5f + side.x / 2, 0.5f - side.y / 2});
    hand->GetObject().SetLocalDegrees({0, 0, side.y < 0 ? 180 : -90 * side.x});
}

void TutorialPointer::OnShow() {
    if (configuration->Type == TutorialPoiterType::DragAndDrop) StartDrag();
    else pointerAnimator->Play("Click", true);
}

/// Has the hand drag to and fro between the places that the targets have now. Their page may have closed while the hand faded in.
void TutorialPointer::StartDrag() {
    auto isThere = [](const Ref<TutorialReference>& target, int index) { return !target || target->GetObject(index); };
    if (!isThere(configuration->Target1, configuration->index1) || !isThere(configuration->Target2, configuration->index2)) return;
    Vector3 from = PlaceOf(configuration->Target1, configuration->index1), to = PlaceOf(configuration->Target2, configuration->index2);
    pointer->SetPosition(from);
    auto drag = [&](Vector3 target) { return Tween::Move(*pointer, target, configuration->Time, Clock::Real).SetEase(Ease::Linear).SetDelay(dragPause); };
    sequence = TweenSequence(this, Clock::Real).Call({this, [this] { pointerAnimator->Play("Click"); }}).Append(drag(to)).Append(drag(from)).Run();
    sequence.SetLoops(-1);
}

/// Starts the drag again after the window was resized, since both places lie elsewhere then.
void TutorialPointer::DragAnew() {
    if (!sequence.IsRunning()) return;
    sequence.Kill();
    sequence = After(this, 0.5f, Clock::Real, [this] { StartDrag(); });
}

/// Whether the target is visible: it isn't under a window, nor on a screen that has faded out to give way to a boss.
static bool IsSeen(const SceneObject& target) {
    const Element* element = Element::Of(target);
    if (!element) return true;
    Ref<Element> top = Pointer::TopAt(element->GetMiddle());
    bool isCovered = top && !top->GetObject().IsWithin(target) && !target.IsWithin(top->GetObject());
    for (const Element* one = element; one; one = one->GetParent()) if (one->GetAlpha() <= 0) return false;
    return !isCovered && element->IsOnScreen();
}

void TutorialPointer::OnAfterFrame() {
    if (!configuration) return;
    Ref<SceneObject> target = configuration->Target1 ? configuration->Target1->GetObject(configuration->index1) : nullptr;
    if (target && configuration->Type == TutorialPoiterType::Click) {
        pointer->SetPosition(PlaceOf(configuration->Target1, configuration->index1));
        Surround(SizeOf(*target));
    }
    pointer->Get<Element>()->SetVisible(target ? IsSeen(*target) : !configuration->Target1);  // the target's page may have closed
}

void TutorialPointer::Hide() {
    interrupted.reset();
    current = 0;
    if (!group->GetObject().IsActive()) return;
    Tween::KillAll(group.Get());
    ElementTween::Fade(*group, 0, fadeSeconds, Clock::Real).SetEase(Ease::InBack).OnComplete(this, &TutorialPointer::OnHidden);
}

void TutorialPointer::Hide(int showing) {
    if (interrupted && showing == interruptedShowing) interrupted.reset();
    if (showing != current) return;
    auto before = std::exchange(interrupted, std::nullopt);
    if (!before) return Hide();
    Show(*before);
    current = interruptedShowing;
}

void TutorialPointer::OnHidden() {
    sequence.Kill();
    pointer->SetActive(false);
    configuration.reset();
}
