// How letters look: an Ink of the theme, which designers name with "ink": "title".
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Math.h"

struct Ink {
    std::string name, font;
    float size = 0, outline = 0, drop = 0;  // units
    bool isRays = false;                    // icons in this ink are drawn as rays that fade towards the rim (Brush::Rays)
    Color above, below, line;
};

struct InkName {
    const Ink* look = nullptr;  // an ink of the theme; null: the default of whatever shows it
    InkName() = default;
    explicit InkName(std::string_view name);  // logs an unknown name
    bool operator==(const InkName&) const = default;
};

/// A text field that also accepts a number.
struct AnyText {
    std::string text;
    bool operator==(const AnyText&) const = default;
};

/// The values for a text's placeholders, {0}, {1}, ...: designers write one value or a list.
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
