// One place on the bench: an ally's card, or nobody. While the player chooses whom to send away, cards are marked with a tap.
#pragma once
#include "engine/object/Component.h"
#include "game/allies/types.h"

class Button;
class KV_UIAlert;
class UIAllyCard;
class UIBench;

class UIBenchAlly : public Component {
public:
    enum class State { Idle, DiscardOnHold, DiscardSelected };

    Needed<UIAllyCard> card;
    Needed<SceneObject> canMerge;  // somebody is just like him
    Needed<Button> discardButton, cancelDiscardButton;
    Needed<KV_UIAlert> uIAlert;

    void Setup(UIBench&, const SavedAlly&);  // none: the place is free
    const SavedAlly& AllySave() const { return ally; }
    Vector3 GetPlace() const;                // of its card, for those who fly
    void OnClick();                          // he is shown from near

    FIELDS(UIBenchAlly, Component, card, canMerge, discardButton, cancelDiscardButton, uIAlert)

protected:
    void OnFirstFrame() override;

private:
    State GetState() const;

    SavedAlly ally;
    Ref<UIBench> bench;
};
NAMES(UIBenchAlly::State, Idle, DiscardOnHold, DiscardSelected)
