#include "engine/data/EnumNames.h"

EnumTable PairNames(std::string_view names, std::initializer_list<std::int64_t> values) {
    EnumTable table;
    for (std::int64_t value : values) table.emplace_back(TakeName(names), value);
    return table;
}

std::string_view FindName(const EnumTable& table, std::int64_t number) {
    for (auto& [name, value] : table) if (value == number) return name;
    return {};
}
