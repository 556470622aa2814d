// One place on the bench: an ally's card, or nobody. A tap shows him from near, or marks him while the player chooses whom to send away.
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
    Needed<SceneObject> canMerge;  // somebody is just like him
    Needed<Button> discardButton, cancelDiscardButton;
    Needed<KV_UIAlert> uIAlert;
    float clickSeconds = 0.3f;     // who holds him longer doesn't ask for him

    void Setup(UIBench&, const SavedAlly&);  // none: the place is free
    const SavedAlly& AllySave() const { return ally; }
    Vector3 GetPlace() const;                // of its card, for those who fly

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
