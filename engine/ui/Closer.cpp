#include "engine/ui/Closer.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"

REGISTER(Closer);
REGISTER(WayOut);

void Closer::Close() {
    for (SceneObject* object = &GetObject(); object; object = object->GetParent())
        for (auto& component : object->GetComponents())
            if (std::shared_ptr<Component> one = component; !dynamic_cast<Closer*>(one.get()) && CallByName(*one, "Close")) return;
}

void WayOut::OnPointerClick(const PointerEvent&) {
    auto* closer = Get<Closer>();
    if (closer && closer->IsEnabled()) return;
    for (auto* key : GetObject().GetParent()->GetAllInChildren<BackKey>())
        if (auto* button = key->Get<Button>()) return button->Click();
}
