// A player's finger for tests of the running game. It does only what a real one could, such as scrolling to what lies further down,
// and the test fails where the player would be stuck.
#pragma once
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/shared/SharedEvent.h"
#include "engine/system/Application.h"
#include "engine/ui/Button.h"
#include "engine/ui/pointer/Hand.h"
#include "game/ui/windows/LevelBreak.h"
#include "tests/RunUntil.h"
#include <gtest/gtest.h>

class Finger {
public:
    explicit Finger(Application& game) : game(game) {}

    /// Taps a button, by its name. Waits for one that isn't there yet or still moves, as a player would.
    void Tap(std::string_view button, double seconds = 0.1) const {
        bool isThere = RunUntil(game, [&] { Button* found = Hand::FindButton(button); return found && Hand::CanReach(found->GetObject()); });
        Button* wanted = Hand::FindButton(button);
        ASSERT_TRUE(wanted) << "there is no " << button << ", only " << ListButtons();
        ASSERT_TRUE(isThere) << button << " " << Hand::WhyNot(wanted->GetObject());
        Tap(wanted->GetObject(), seconds);
    }
    void Tap(const SceneObject& wanted, double seconds = 0.1) const {
        Ref<SceneObject> object(const_cast<SceneObject*>(&wanted));
        bool canReach = RunUntil(game, [&] { return !object || Hand::CanReach(*object); });
        WaitForRest(object);
        ASSERT_TRUE(object) << "it has gone";
        ASSERT_TRUE(canReach && Hand::Get().Tap(wanted)) << wanted.name << " " << Hand::WhyNot(wanted);
        Finish();
        game.Run(seconds);
    }
    /// The pixel where a player would touch a button, once it is there and has come to rest: for taps that Hand wouldn't make.
    Vector2 PlaceOf(std::string_view button) const {
        bool isThere = RunUntil(game, [&] { Button* found = Hand::FindButton(button); return found && Hand::FindPlace(found->GetObject()); });
        EXPECT_TRUE(isThere) << "nobody can touch " << button;
        return isThere ? PlaceOf(Hand::FindButton(button)->GetObject()) : Vector2(0);
    }
    Vector2 PlaceOf(const SceneObject& wanted) const {
        EXPECT_TRUE(RunUntil(game, [&] { return Hand::FindPlace(wanted); })) << wanted.name << " " << Hand::WhyNot(wanted);
        WaitForRest(const_cast<SceneObject*>(&wanted));
        return Hand::FindPlace(wanted).value_or(Vector2(0));
    }
    /// Runs the game until the hand has finished what it began: a tap, or a drag by Hand::Get().Drag(...).
    void Finish() const { while (Hand::Get().IsBusy()) game.Step(1.0 / 30); }
    /// Presses the device's back key.
    static void GoBack() {
        Statics<Input>().PressKey("Escape");
        Statics<Input>().ReleaseKey("Escape");
    }
    /// Ends all tutorials, and keeps windows from opening by themselves.
    static void SkipTutorials();

private:
    /// The names of all buttons that can be touched now: "Allies, BuyAttack, Hero".
    static std::string ListButtons();
    /// Waits until a button has stopped moving, as nobody taps what still slides in. A second at most: some never rest.
    void WaitForRest(const Ref<SceneObject>& wanted) const {
        Vector2 last(-1);
        static_cast<void>(RunUntil(game, [&] {
            Vector2 now = wanted ? Hand::FindPlace(*wanted).value_or(Vector2(0)) : last;
            return std::exchange(last, now) == now;
        }, 1));
    }
    Application& game;
};
