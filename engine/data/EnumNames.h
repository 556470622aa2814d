// The names of an enumeration at run time, as NAMES lists them: for keys, labels and events.
#pragma once
#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string_view>
#include <vector>

/// Cuts the first name off a list like "key, startAmount, icon", and returns it.
constexpr std::string_view TakeName(std::string_view& names) {
    std::string_view name = names.substr(0, names.find(','));
    names.remove_prefix(std::min(names.size(), name.size() + 2));
    return name;
}

using EnumTable = std::vector<std::pair<std::string_view, std::int64_t>>;

EnumTable PairNames(std::string_view names, std::initializer_list<std::int64_t> values);
std::string_view FindName(const EnumTable&, std::int64_t number);

/// Returns the number of a name; a new name is added, with a hash as its number. Empty if another name has that number already.
std::optional<std::int64_t> AddName(EnumTable&, std::string_view name);

/// The names of an enumeration, to which assets add theirs: see IDENTITY in Fields.h.
template <class Enum>
EnumTable& GrowingEnumNames() {
    static EnumTable table = [] {
        EnumTable table;
        auto fill = [&](std::string_view names, auto... values) { table = PairNames(names, {std::int64_t(values)...}); };
        ListNames(Enum{}, fill);
        return table;
    }();
    return table;
}

template <class Enum>
const EnumTable& EnumNames() { return GrowingEnumNames<Enum>(); }

/// "Legendary"; nothing for a value that has no name.
template <class Enum>
std::string_view EnumName(Enum value) { return FindName(EnumNames<Enum>(), std::int64_t(value)); }

template <class Enum>
std::optional<Enum> EnumOfName(std::string_view wanted) {
    for (auto& [name, number] : EnumNames<Enum>()) if (name == wanted) return Enum(number);
    return {};
}
