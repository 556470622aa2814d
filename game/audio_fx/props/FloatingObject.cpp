#include "game/audio_fx/props/FloatingObject.h"
#include "engine/data/Registry.h"
#include <numbers>

REGISTER(FloatingObject);

void FloatingObject::OnCreate() {
    startY = GetObject().GetLocalPosition().y;
    SetEnabled(false);
}
void FloatingObject::OnFrame() {
    Vector3 place = GetObject().GetLocalPosition();
    place.y = startY + amplitude * float(std::sin(2 * std::numbers::pi * frequency * Time::Scaled()));
    GetObject().SetLocalPosition(place);
}
