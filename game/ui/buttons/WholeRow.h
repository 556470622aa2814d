// A row whose only button or switch is served by a tap anywhere on it.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/pointer/PointerEvents.h"

class WholeRow : public Component, public PointerPressed, public PointerClicked {
public:
    FIELDS(WholeRow, Component)

protected:
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnPointerClick(const PointerEvent&) override;

private:
    Ref<SceneObject> FindControl() const;  // none if there are several
    Ref<SceneObject> pressed;
};
