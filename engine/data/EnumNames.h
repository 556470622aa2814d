// The names of an enumeration at run time, as NAMES lists them: for keys, labels and events.
#pragma once
#include <algorithm>
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

/// Takes the first of "key, startAmount, icon".
constexpr std::string_view TakeName(std::string_view& names) {
    std::string_view name = names.substr(0, names.find(','));
    names.remove_prefix(std::min(names.size(), name.size() + 2));
    return name;
}

using EnumTable = std::vector<std::pair<std::string_view, std::int64_t>>;

template <class Enum>
const EnumTable& EnumNames() {
    static const EnumTable table = [] {
        EnumTable table;
        auto add = [&](std::string_view names, auto... values) {
            (table.emplace_back(TakeName(names), std::int64_t(values)), ...);
        };
        ListNames(Enum{}, add);
        return table;
    }();
    return table;
}

/// "Legendary"; nothing for a value that has no name.
template <class Enum>
std::string_view EnumName(Enum value) {
    for (auto& [name, number] : EnumNames<Enum>()) if (number == std::int64_t(value)) return name;
    return {};
}

template <class Enum>
std::optional<Enum> EnumOfName(std::string_view wanted) {
    for (auto& [name, number] : EnumNames<Enum>()) if (name == wanted) return Enum(number);
    return {};
}
