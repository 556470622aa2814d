#include "engine/ui/Closer.h"
#include "engine/data/Registry.h"

REGISTER(Closer);

void Closer::Close() {
    for (SceneObject* object = &GetObject(); object; object = object->GetParent())
        for (auto& component : object->GetComponents())
            if (std::shared_ptr<Component> one = component; !dynamic_cast<Closer*>(one.get()) && CallByName(*one, "Close")) return;
}
