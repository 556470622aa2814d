// Rules for all that lies below an element.
#pragma once
#include "engine/ui/Element.h"

class Group : public Component {
public:
    float GetAlpha() const { return Get<Element>()->GetAlpha(); }
    void SetAlpha(float to) { Get<Element>()->SetAlpha(to); }
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool);  // off: its buttons are disabled
    void SetBlocksPointer(bool to) { blocksPointer = to; }  // off: pointers go through to what lies behind
    void SetAnswers(bool to) { answers = to; }              // off: it looks as before, but a tap on any part of it ends there

    FIELDS(Group, Component, interactable, blocksPointer)
    OPERATIONS(Group, SetAlpha, SetInteractable, SetBlocksPointer)

protected:
    void OnCreate() override { TellElement(this); }
    void OnDestroy() override { TellElement(nullptr); }

private:
    friend class Pointer;
    void TellElement(Group*);
    bool interactable = true, blocksPointer = true, answers = true;
};
