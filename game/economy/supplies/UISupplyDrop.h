// A card of the supply's popup. All of its kind fly to it, one by one, and it counts them. A kind that the player had none of before
// lies face down until it is turned over.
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
    Needed<Picture> icon, flying, rays;  // flying: one more of the kind; rays: in the colour of its rarity, behind who was turned over
    Needed<Label> nameText, textAmount, cardsText;
    Needed<Picture> cardsBar;            // on the way to the next level
    Needed<SceneObject> newMark;
    Usual<RaritySounds> raritySounds;

    void Setup(const CardFind&);
    void ShowProgress(const CardFind&);        // to the next level
    void SetLarge(bool);
    void Add(int amount) { count += amount; }
    float Fly(const Ref<Element>& from);       // what was added last; answers with the seconds that it has to itself
    /// There; the same. The last one is seen for as long as it deserves, all others make room for the next.
    float Turn(Vector2 middle, float seconds, bool isLast);
    void Settle();                             // as all of that would end, at once
    static constexpr float drawsTogether = 0.75f;  // the share of the time to the hero, before it flies off
    void CollectAnimation(Vector3 middle, Vector3 target, float time);

    bool WaitsForTurn() const { return IsFaceDown() && !turning.IsRunning(); }

    FIELDS(UISupplyDrop, Component, body, back, background, icon, flying, rays, nameText, textAmount, cardsText, cardsBar, newMark, raritySounds)

private:
    bool IsFaceDown() const { return back->IsActiveSelf(); }
    float GetMoment() const;  // seconds that its rarity deserves
    void Land();
    void Rest();
    void ShowFace();

    ::Rarity rarity{};
    int count = 0;
    Tween landing, turning;
};
