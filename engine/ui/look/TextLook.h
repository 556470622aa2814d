// How letters look, and how designers name it: "ink": "title".
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Math.h"

struct Ink {
    std::string name, font;
    float size = 0, outline = 0, drop = 0;  // units
    bool isRays = false;                    // draws rays that fade towards the rim, sharp in any size
    Color above, below, line;
};

struct InkName {
    const Ink* look = nullptr;  // the theme's; none: as the place asks
    InkName() = default;
    explicit InkName(std::string_view name);  // a wrong one is logged, and changes nothing
    bool operator==(const InkName&) const = default;
};

/// A text, for which a number may stand.
struct AnyText {
    std::string text;
    bool operator==(const AnyText&) const = default;
};

/// What a text's placeholders get: one value or a list of them.
struct TextValues {
    std::vector<std::string> all;
    bool operator==(const TextValues&) const = default;
};

#include "engine/data/Registry.h"

template <> struct ValueIo<InkName> {
    static void Read(InkName&, const JsonValue&, Reader&);
    static void Write(InkName ink, JsonWriter& to, const Names&) { to.Text(ink.look ? ink.look->name : ""); }
};
template <> struct ValueIo<AnyText> {
    static void Read(AnyText&, const JsonValue&, Reader&);
    static void Write(const AnyText& any, JsonWriter& to, const Names&) { to.Text(any.text); }
};
template <> struct ValueIo<TextValues> {
    static void Read(TextValues&, const JsonValue&, Reader&);
    static void Write(const TextValues& values, JsonWriter& to, const Names& names) {
        ValueIo<std::vector<std::string>>::Write(values.all, to, names);
    }
};
