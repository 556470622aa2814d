#include "engine/object/As.h"
#include <typeindex>
#include <unordered_map>

std::uint32_t Object::FindKind() const {
    static std::unordered_map<std::type_index, std::uint32_t> kinds;
    return kinds.try_emplace(typeid(*this), kinds.size() + 1).first->second;
}

std::ptrdiff_t Casts::Learn(Object& one, Cast cast) {
    if (one.GetKind() >= places.size()) places.resize(one.GetKind() + 1, unknown);
    void* found = cast(one);
    return places[one.GetKind()] = found ? static_cast<char*>(found) - reinterpret_cast<char*>(&one) : none;
}
