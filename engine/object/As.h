// As<T>(object) is a faster dynamic_cast: it remembers for each class at which offset the T lies in its objects. Searches cast all
// components and assets, again and again.
#pragma once
#include "engine/object/Ref.h"
#include <cstddef>
#include <limits>
#include <vector>

class Casts {
public:
    using Cast = void* (*)(Object&);
    void* Find(Object& one, Cast cast) {
        std::size_t kind = one.GetKind();
        std::ptrdiff_t place = kind < places.size() ? places[kind] : unknown;
        if (place == unknown) [[unlikely]] place = Learn(one, cast);
        return place == none ? nullptr : reinterpret_cast<char*>(&one) + place;
    }

private:
    static constexpr std::ptrdiff_t unknown = std::numeric_limits<std::ptrdiff_t>::max(), none = unknown - 1;
    std::ptrdiff_t Learn(Object&, Cast);

    std::vector<std::ptrdiff_t> places;  // by the object's kind
};

template <class T>
inline constinit Casts castsTo;

template <class T>
T* As(Object* one) {
    return one ? static_cast<T*>(castsTo<T>.Find(*one, [](Object& any) -> void* { return dynamic_cast<T*>(&any); })) : nullptr;
}
