#include "game/ui/buttons/WholeRow.h"
#include "engine/data/Registry.h"

REGISTER(WholeRow);

Ref<SceneObject> WholeRow::FindControl() const {
    Ref<SceneObject> found;
    for (Component* component : GetObject().GetAllInChildren<Component>()) {
        SceneObject& object = component->GetObject();
        if (&object == &GetObject() || found == &object || !dynamic_cast<PointerClicked*>(component)) continue;
        if (found) return nullptr;
        found = &object;
    }
    return found;
}

void WholeRow::OnPointerDown(const PointerEvent& event) {
    pressed = FindControl();
    if (auto* one = pressed ? pressed->Get<PointerPressed>() : nullptr) one->OnPointerDown(event);
}
void WholeRow::OnPointerUp(const PointerEvent& event) {
    if (auto* one = pressed ? pressed->Get<PointerPressed>() : nullptr) one->OnPointerUp(event);
}
void WholeRow::OnPointerClick(const PointerEvent& event) {
    if (auto* one = pressed ? pressed->Get<PointerClicked>() : nullptr) one->OnPointerClick(event);
}
