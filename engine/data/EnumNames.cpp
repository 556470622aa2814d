#include "engine/data/EnumNames.h"
#include "engine/object/Statics.h"
#include <string>
#include <unordered_map>
#include <unordered_set>

EnumTable PairNames(std::string_view names, std::initializer_list<std::int64_t> values) {
    EnumTable table;
    for (std::int64_t value : values) table.emplace_back(TakeName(names), value);
    return table;
}

std::string_view FindName(const EnumTable& table, std::int64_t number) {
    for (auto& [name, value] : table) if (value == number) return name;
    return {};
}

/// A hash of the name: the same in each run, and far above the numbers that an enumeration declares itself.
static std::int64_t NumberOf(std::string_view name) {
    std::uint32_t hash = 2166136261;
    for (char letter : name) hash = (hash ^ std::uint8_t(letter)) * 16777619;
    return hash >> 2 | 1u << 30;
}

static std::unordered_map<EnumTable*, std::size_t> grown;  // with the number of names that the enumeration declares itself

/// Takes away the names that an earlier game's assets have added, since this one may have other assets.
struct NamesOfThisGame {
    NamesOfThisGame() {
        for (auto& [table, declared] : grown) table->resize(declared);
        grown.clear();
    }
};

std::optional<std::int64_t> AddName(EnumTable& table, std::string_view name) {
    static std::unordered_set<std::string> kept;  // owns the names, since a table only points to them
    Statics<NamesOfThisGame>();
    for (auto& [known, value] : table) if (known == name) return value;
    std::int64_t number = NumberOf(name);
    if (!FindName(table, number).empty()) return {};
    grown.try_emplace(&table, table.size());
    table.emplace_back(*kept.emplace(name).first, number);
    return number;
}
