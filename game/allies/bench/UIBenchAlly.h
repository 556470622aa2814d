// One place on the bench: the card of an ally, or an empty place. A tap opens the ally's popup. While the player chooses allies to
// discard, the card has buttons to mark it instead.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "game/allies/types.h"

class Button;
class KV_UIAlert;
class UIAllyCard;
class UIBench;

class UIBenchAlly : public Component, public PointerClicked {
public:
    enum class State { Idle, DiscardOnHold, DiscardSelected };

    Needed<UIAllyCard> card;
    Needed<SceneObject> canMerge;  // shown while there is an equal ally to merge with
    Needed<Button> discardButton, cancelDiscardButton;
    Needed<KV_UIAlert> uIAlert;
    float clickSeconds = 0.3f;     // a longer press is no tap

    void Setup(UIBench&, const SavedAlly&);  // nullptr: the place is empty
    const SavedAlly& AllySave() const { return ally; }
    Vector3 GetPlace() const;                // middle of the card, from and to which cards fly

    FIELDS(UIBenchAlly, Component, card, canMerge, discardButton, cancelDiscardButton, uIAlert, clickSeconds)

protected:
    void OnFirstFrame() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    State GetState() const;

    SavedAlly ally;
    Ref<UIBench> bench;
};
NAMES(UIBenchAlly::State, Idle, DiscardOnHold, DiscardSelected)
