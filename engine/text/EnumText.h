// The text of an enumeration's value: EnumText<"Rarity">(Rarity::Epic) shows "Rarity.Epic". --check-content misses any that lacks.
#pragma once
#include "engine/text/Texts.h"
#include <fmt/format.h>

/// Notes the texts of an enumeration's names, each with as many values; None has no text.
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
