// Two small links between what is shared and what is seen.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

/// Sets a shared colour to one of several, by number.
class ChangeColor : public Component {
public:
    Usual<SharedColor> damageColor;
    std::vector<Color> colors;

    void Change(int index);

    FIELDS(ChangeColor, Component, damageColor, colors)
    OPERATIONS(ChangeColor, Change)
};

/// Shows an object while an event last said so.
class ObjectActiveBool : public Component {
public:
    Ref<SharedBoolEvent> boolEvent;
    Ref<SceneObject> reference;

    FIELDS(ObjectActiveBool, Component, boolEvent, reference)

protected:
    void OnEnable() override { if (boolEvent) boolEvent->Register(this, &ObjectActiveBool::Show); }
    void OnDisable() override { if (boolEvent) boolEvent->Unregister(this, &ObjectActiveBool::Show); }

private:
    void Show(bool isActive) { if (reference) reference->SetActive(isActive); }
};
