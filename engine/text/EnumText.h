// The text of an enumeration's value: EnumText<"Rarity">(Rarity::Epic) is the text "Rarity.Epic". --check-content reports missing ones.
#pragma once
#include "engine/text/Texts.h"
#include <fmt/format.h>

/// Tells the content check that each name of the enumeration but None needs a text, with so many values.
template <TextKey kind, class Enum, int count>
inline const bool areNoted = [] {
    for (auto& [name, _] : EnumNames<Enum>()) if (name != "None") Texts::Note(fmt::format("{}.{}", kind.letters, name), count, count);
    return true;
}();

template <TextKey kind, class Enum, class... Values>
std::string EnumText(Enum value, const Values&... values) {
    static_cast<void>(areNoted<kind, Enum, sizeof...(Values)>);
    return FillText(Statics<Texts>().Get(fmt::format("{}.{}", kind.letters, EnumName(value))), values...);
}
