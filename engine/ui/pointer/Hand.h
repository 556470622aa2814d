// A simulated finger, for the scripted player, --press and tests. It only does what a person's finger can: it touches what lies
// in the window and is not covered, and drags lists until the rest comes into view.
//
//   Hand& hand = Hand::Get();
//   if (!hand.Tap(*button)) Log::Info("{}", Hand::WhyNot(*button));
//
// A gesture takes a few frames, during which IsBusy() is true; a new gesture replaces it.
#pragma once
#include "engine/object/Component.h"
#include <functional>
#include <optional>

class Button;
class ScrollView;

class Hand : public Component {
public:
    static Hand& Get();  // survives changes of the scene

    // ---- what is within reach
    static std::optional<Vector2> FindPlace(const SceneObject&);  // a place where a touch reaches it, in window pixels
    static bool CanReach(const SceneObject&);                     // at once or after scrolling
    static std::string WhyNot(const SceneObject&);                // such as "lies outside the window", "lies under Hud/Veil"
    /// The button of that name, or null. Of several, one that can be touched comes first, then one that can be scrolled to.
    static Button* FindButton(std::string_view name);

    // ---- gestures
    std::function<bool(const SceneObject&)> refuses;  // says what Tap must not touch
    /// Taps an object, after scrolling to it if need be, and after the pause that Pointer demands when something has just
    /// appeared. False if it is out of reach.
    bool Tap(const SceneObject&);
    bool Drag(const SceneObject& from, const SceneObject& to);  // false if either can't be touched
    void TapAt(Vector2);
    /// Slows down towards the end, so that no list is thrown; rests for gripSeconds at the beginning, for things that have to be
    /// gripped first.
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

    Ref<SceneObject> wanted;  // what to tap, once it is in reach
    int scrollsLeft = 0, looksLeft = 0;
    float rest = 0;           // seconds until the next step
    bool isDown = false;
    std::int64_t downSince = 0;  // the frame in which the touch began
    Vector2 from{0}, to{0};
    float seconds = 0, passed = 0;
};
