// A finger for those who play without one: the scripted player, --press, and tests. It does only what a person's can: it
// touches what lies in the window and is not covered, and drags lists until the rest comes into view.
//
//   Hand& hand = Hand::Get();
//   if (!hand.Tap(*button)) Log::Info("{}", Hand::WhyNot(*button));
//
// A gesture takes a few frames; it is busy meanwhile, and a new one takes the place of the old.
#pragma once
#include "engine/object/Component.h"
#include <functional>
#include <optional>

class Button;
class ScrollView;

class Hand : public Component {
public:
    static Hand& Get();  // outlives the scenes

    // ---- what is within reach
    static std::optional<Vector2> FindPlace(const SceneObject&);  // where a touch gets to it, in window pixels
    static bool CanReach(const SceneObject&);                     // at once, or by scrolling
    static std::string WhyNot(const SceneObject&);                // "lies outside the window", "lies under Hud/Veil"
    /// The uppermost one of that name that can be reached, or else any.
    static Button* FindButton(std::string_view name);

    // ---- gestures
    std::function<bool(const SceneObject&)> refuses;  // what its owner never taps
    /// False if it is out of reach. Scrolls to it first, if need be, and looks at what has only just come.
    bool Tap(const SceneObject&);
    bool Drag(const SceneObject& from, const SceneObject& to);  // false if one of them can't be touched
    void TapAt(Vector2);
    /// It rests at its end, so that nothing is thrown; and at its beginning, where things want to be gripped first.
    void Drag(Vector2 from, Vector2 to, float seconds = 0.4f, float gripSeconds = 0);
    bool IsBusy() const { return isDown || wanted; }

    FIELDS(Hand, Component)

protected:
    void OnFrame() override;

private:
    struct Scroll {
        Vector2 from, to;
    };
    static std::optional<Scroll> FindScroll(const SceneObject&);
    static std::optional<Scroll> FindScroll(const ScrollView&, Vector2 towards);
    void Reach();
    void Move();

    Ref<SceneObject> wanted;  // to be tapped when the list has come to rest
    int scrollsLeft = 0, looksLeft = 0;
    float rest = 0;           // seconds until it goes on
    bool isDown = false;
    std::int64_t downSince = 0;  // the frame
    Vector2 from{0}, to{0};
    float seconds = 0, passed = 0;
};
