#include "engine/object/Ref.h"

ObjectId Lives::Begin() {
    if (!firstFree && used == room) throw std::length_error("more than a million objects at once");
    std::uint32_t slot = firstFree ? std::exchange(firstFree, nextFree[firstFree]) : used++;
    ++count;
    return {slot, ++current[slot]};
}

void Lives::End(ObjectId id) {
    if (!HasNotEnded(id)) return;  // World::BuryDead() has done it already
    current[id.slot] = id.life + 1;
    nextFree[id.slot] = std::exchange(firstFree, id.slot);
    --count;
}

std::shared_ptr<Object> Hold(Object* made) { return std::shared_ptr<Object>(made); }
std::shared_ptr<void> Hold(void* made, void (*end)(void*)) { return {made, end}; }

void EmptyRef::Throw(std::string_view type, bool wasSet) {
    throw EmptyRef("used an empty Ref<" + std::string(type) + ">: " + (wasSet ? "its object is gone" : "it was never set"));
}
