#include "app/player/Child.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/system/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/pointer/Hand.h"
#include "engine/view/Screen.h"

void Child::Begin() {
    SceneObject& object = TheWorld().Create("Child");
    TheWorld().Keep(object);
    object.Add<Child>();
}

/// Taps a random button. The child prefers colourful ones, above all those for videos, and often taps the same place again, up to
/// three times at once.
void Child::TapButton() {
    auto within = TheWorld().FindAll<Button>([](Button& one) { return Hand::FindPlace(one.GetObject()).has_value(); });
    for (auto* colour : {"Blue", "Pink"}) {
        auto others = std::ranges::partition(within, [&](Button* one) { return one->GetColour() == colour; });
        if (others.begin() != within.begin() && Random::Share() < 0.4) within.erase(others.begin(), others.end());
    }
    bool isAgain = latest && Random::Share() < 0.2;
    if (!isAgain && within.empty()) return;
    if (!isAgain) latest = *Hand::FindPlace(Random::Pick(within)->GetObject());
    for (int times = Random::Share() < 0.2 ? 3 : 1; times > 0; --times) Statics<Input>().Tap(*latest);
}

void Child::Scrawl() {
    auto anywhere = [] { return Screen::GetSize() * Vector2(Random::Share(), Random::Share()); };
    for (int id = 0; id < 2; ++id) {
        Finger& finger = fingers[id];
        if (finger.secondsLeft > 0) continue;
        finger.secondsLeft = Random::Range(0.05f, 1.5f);
        finger.at = anywhere();
        finger.speed = Random::Share() < 0.3 ? Vector2(0) : (anywhere() - finger.at) / finger.secondsLeft;
        return Statics<Input>().BeginTouch(id, finger.at);
    }
}

void Child::MoveFingers() {
    for (int id = 0; id < 2; ++id) {
        Finger& finger = fingers[id];
        if (finger.secondsLeft <= 0) continue;
        finger.secondsLeft -= Time::UnscaledDelta();
        finger.at += finger.speed * Time::UnscaledDelta();
        if (finger.secondsLeft > 0) Statics<Input>().MoveTouch(id, finger.at);
        else Statics<Input>().EndTouch(id, finger.at);
    }
}

static void GoBack() {
    Statics<Input>().PressKey("Escape");
    Statics<Input>().ReleaseKey("Escape");
}

static void TurnPhone() {
    auto& screen = Statics<Screen>();
    screen.SetSize({screen.size.y, screen.size.x});
}

static void PutAway() {
    auto& game = Application::Get();
    game.Focus(false);
    game.Pause(true);
    game.Pause(false);
    game.Focus(true);
}

void Child::OnFrame() {
    MoveFingers();
    if ((rest -= Time::UnscaledDelta()) > 0) return;
    rest = Random::Range(0.03f, 0.6f);
    double what = Random::Share() * 100;
    if (what < 60) TapButton();
    else if (what < 90) Scrawl();
    else if (what < 98) GoBack();
    else if (what < 99) TurnPhone();
    else PutAway();
}
