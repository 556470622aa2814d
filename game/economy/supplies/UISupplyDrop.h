// A card in UIPopupSupply. All finds of its kind fly to it one by one, and it shows their number. A card that the player had
// none of before lies face down until it is turned over.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class Element;
class Label;
class Picture;
class RaritySounds;
enum class Rarity;
struct CardFind;

class UISupplyDrop : public Component {
public:
    Needed<SceneObject> body, back;
    Needed<Element> background;
    Needed<Picture> icon, flying, rays;  // flying: one more of the kind; rays: behind a card that is turned over
    Needed<Label> nameText, textAmount, cardsText;
    Needed<Picture> cardsBar;            // cards collected for the next level
    Needed<SceneObject> newMark;
    Usual<RaritySounds> raritySounds;

    void Setup(const CardFind&);
    void ShowProgress(const CardFind&);        // cards collected for the next level
    void SetLarge(bool);
    void Add(int amount) { count += amount; }
    float Fly(const Ref<Element>& from);       // what was added last; returns the seconds to wait before the next card
    /// Turns the card over in the middle of the screen. Returns the seconds to wait before the next card; the last card is shown
    /// longer, since no other follows.
    float Turn(Vector2 middle, float seconds, bool isLast);
    void Settle();                             // skips to the end of all these animations
    static constexpr float drawsTogether = 0.75f;  // share of CollectAnimation's time before the card flies off
    void CollectAnimation(Vector3 middle, Vector3 target, float time);

    bool WaitsForTurn() const { return IsFaceDown() && !turning.IsRunning(); }

    FIELDS(UISupplyDrop, Component, body, back, background, icon, flying, rays, nameText, textAmount, cardsText, cardsBar, newMark, raritySounds)

private:
    bool IsFaceDown() const { return back->IsActiveSelf(); }
    float GetMoment() const;  // seconds that a card of this rarity is shown alone
    void Land();
    void Rest();
    void ShowFace();

    ::Rarity rarity{};
    int count = 0;
    Tween landing, turning;
};
