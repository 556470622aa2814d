// A hash map by text that finds a std::string_view without copying it.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};

template <class T> using TextMap = std::unordered_map<std::string, T, TextHash, std::equal_to<>>;
