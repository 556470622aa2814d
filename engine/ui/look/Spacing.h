// Lengths as designers write them: units of the interface, or one of the theme's words, "tight", "near", "apart", "wide"
// and "edge". The window always has room for 1440 x 2960 units.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Math.h"

struct Length {
    float units = 0;
    operator float() const { return units; }
    bool operator==(const Length&) const = default;
};

/// The room between an element's rim and its content. In content: one length for all sides, [across, upright], or
/// [left, top, right, bottom].
struct Padding {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Padding&) const = default;
};

#include "engine/data/Registry.h"

template <> struct ValueIo<Length> {
    static void Read(Length&, const JsonValue&, Reader&);
    static void Write(Length length, JsonWriter& to, const Names&) { to.Number(length.units); }
};
template <> struct ValueIo<Padding> {
    static void Read(Padding&, const JsonValue&, Reader&);
    static void Write(const Padding& padding, JsonWriter& to, const Names& names) {
        ValueIo<Vector4>::Write({padding.left, padding.top, padding.right, padding.bottom}, to, names);
    }
};
