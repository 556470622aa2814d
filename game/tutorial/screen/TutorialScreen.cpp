#include "game/tutorial/screen/TutorialScreen.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/Screen.h"
#include "engine/view/camera/Camera.h"
#include "game/level/BattleBoard.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/player/TutorialPlayer.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/TutorialReference.h"
#include "game/tutorial/screen/BlockInputTutorial.h"
#include "game/tutorial/screen/TutorialPanel.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/tabs/TabButton.h"

REGISTER(TutorialScreen);
REGISTER(BlockInputTutorial);

static constexpr float fadeSeconds = 0.3f;

/// Whether a tap there closes what is open, or leads to another page.
static bool IsWayOut(Vector2 pixel) {
    Ref<Element> top = Pointer::TopAt(pixel);
    return top && (top->GetObject().GetInParents<BackKey>() || top->GetObject().GetInParents<TabButton>());
}

bool BlockInputTutorial::IsHit(Vector2 pixel) {
    if (isLookingBelow || Spotlight::IsBright(pixel)) return false;
    isLookingBelow = true;
    bool isWayOut = IsWayOut(pixel);
    isLookingBelow = false;
    return !isWayOut;
}

Rect TutorialScreen::FindRect(const SceneObject& target) {
    if (Element* element = Element::Of(target)) return element->GetRect();
    if (!Camera::GetMain()) return {};
    Vector3 place = Camera::GetMain()->ToScreen(target.GetPosition());
    float side = Screen::GetSize().y * 0.06f;
    return {place.x - side / 2, place.y - side / 2, side, side};
}

bool TutorialScreen::IsFreeFor(TutorialPlayer& speaker) const { return !current || current == Ref(&speaker); }

void TutorialScreen::Take(TutorialPlayer& speaker) {
    current = &speaker;
    wasRead = false;
    TheBattle().inTutorial->SetValue(true);
}

void TutorialScreen::Leave(TutorialPlayer& speaker) {
    if (!IsFreeFor(speaker)) return;
    current = nullptr;
    wasRead = false;
    TheBattle().inTutorial->SetValue(false);
}

void TutorialScreen::Tell(bool isRead) { wasRead = wasRead || isRead; lastTold = Time::Unscaled(); }
double TutorialScreen::GetSecondsSilent() const { return Time::Unscaled() - lastTold; }

void TutorialScreen::NoteRefusal(bool isOnRoad) {
    lastRefused = Time::Unscaled();
    wasRefusedOnRoad = isOnRoad;
}

/// A refusal on the road says nothing about the tutorials of a page that the player opens then.
bool TutorialScreen::WantsSilence() const {
    constexpr double seconds = 20;
    bool isElsewhere = wasRefusedOnRoad && TheInterface().anySectionIsOpen->GetValue();
    return !isElsewhere && Time::Unscaled() - lastRefused < seconds;
}

void TutorialScreen::Block(bool isOn) { blockInput->SetActive(isOn); }

/// Adds to a target's rectangle the room that the hand takes beside it.
void TutorialScreen::AddHand(Rect& shown) const {
    Vector2 size = 360 * Get<Element>()->GetPixelsPerUnit() * TutorialPointer::FindHandSide({shown.x + shown.width / 2, shown.y + shown.height / 2});
    shown.x += std::min(size.x, 0.f);
    shown.y += std::min(size.y, 0.f);
    shown.width += std::abs(size.x);
    shown.height += std::abs(size.y);
}

std::vector<Rect> TutorialScreen::FindTaken(const TutorialStep& step) const {
    std::vector<Rect> taken;
    for (auto& target : step.GetTargets()) {
        taken.push_back(FindRect(*target));
        if (step.Pointer) AddHand(taken.back());
    }
    auto& pointed = step.PointerConfiguration;
    if (step.Pointer && pointed.Type == TutorialPoiterType::DragAndDrop)  // the player may drag any object of the list
        for (int i = 0; i < pointed.Target1->Length(); ++i)
            if (Ref<SceneObject> place = pointed.Target1->GetObject(i)) taken.push_back(FindRect(*place));
    return taken;
}

void TutorialScreen::Say(const TutorialStep& step) {
    said = &step;
    tutorialPanel->Show(step.TextBoxConfiguration, FindTaken(step));
}

void TutorialScreen::Say(const TutorialTextBox& box) {
    said = nullptr;
    tutorialPanel->Show(box);
}

/// Moves the text when the step's targets move, as a shortcut does when another one appears beside it.
void TutorialScreen::OnFrame() {
    if (said && tutorialPanel->IsShown()) tutorialPanel->ConfigurePosition(said->TextBoxConfiguration, FindTaken(*said));
}

void TutorialScreen::Highlight(const TutorialHighlight& shown) {
    shown.HighlightObject();
    Element& veil = *tutorialFadeImage->Get<Element>();
    tutorialFadeImage->SetColor({shown.Color.r, shown.Color.g, shown.Color.b, 1});
    Tween::KillAll(&veil);
    veil.SetAlpha(0);
    veil.GetObject().SetActive(true);
    ElementTween::Fade(veil, shown.Alpha, fadeSeconds, Clock::Real).SetEase(Ease::OutBack);
}

void TutorialScreen::Unhighlight(const TutorialHighlight& shown) {
    shown.UnhighlightObject();
    Element& veil = *tutorialFadeImage->Get<Element>();
    Tween::KillAll(&veil);
    ElementTween::Fade(veil, 0, fadeSeconds, Clock::Real).SetEase(Ease::OutBack).OnComplete(&veil.GetObject(), [&veil] { veil.GetObject().SetActive(false); });
}
