#include "engine/ui/Graphic.h"

void Graphic::OnCreate() {
    element = &GetObject().GetOrAdd<Element>();
    element->graphic = this;
}
void Graphic::OnDestroy() {
    if (element && element->graphic == this) element->graphic = nullptr;
}
