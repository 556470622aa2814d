// A colour as designers write it for the interface: "#ff8a1f", a colour of the theme's palette such as "ember", and with
// "@40" behind it 40 percent of its opacity. It may also be unset.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Math.h"

struct Tint {
    Color color;
    bool isSet = false;

    Tint() = default;
    Tint(const Color& color) : color(color), isSet(true) {}
    bool operator==(const Tint&) const = default;
};

#include "engine/data/Registry.h"

template <> struct ValueIo<Tint> {
    static void Read(Tint&, const JsonValue&, Reader&);  // "" and null leave it unset
    static void Write(const Tint& tint, JsonWriter& to, const Names& names) {
        tint.isSet ? ValueIo<Color>::Write(tint.color, to, names) : to.Null();
    }
};
