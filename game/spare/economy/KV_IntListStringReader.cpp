/*
 * Splits a text into whole numbers and copies them to a shared list and to single shared
 * variables.
 */
#include "game/spare/economy/KV_IntListStringReader.h"
#include "engine/data/Registry.h"
#include <charconv>

REGISTER(KV_IntListStringReader);

static std::optional<int> ParseInt(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    // For blank text the search gives npos, which min turns into the full length, so an empty view
    // remains.
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    text = text.substr(0, text.find_last_not_of(blanks) + 1);
    // from_chars accepts a minus sign but no plus sign.
    if (text.starts_with('+')) text.remove_prefix(1);
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Both "12a" and a number too large for int are dropped.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

std::vector<int> KV_IntListStringReader::ReadString(std::string_view value, std::string_view separator) {
    std::vector<int> numbers;
    while (!value.empty()) {
        // Unless the separator is exactly one letter, the whole text is taken as one number.
        std::size_t end = separator.size() == 1 ? value.find(separator) : value.npos;
        if (auto number = ParseInt(value.substr(0, end))) numbers.push_back(*number);
        value.remove_prefix(end == value.npos ? value.size() : end + 1);
    }
    return numbers;
}

void KV_IntListStringReader::Read(const std::string& value) {
    std::vector<int> numbers = ReadString(value, separator);
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        // The index counts accepted numbers, not parts: "1, x, 5" puts 5 into element 1. Elements
        // beyond the last number keep their values.
        if (i < outputElementList.size() && outputElementList[i]) outputElementList[i]->SetValue(numbers[i]);
        if (i < outputElementListFloat.size() && outputElementListFloat[i]) outputElementListFloat[i]->SetValue(float(numbers[i]));
    }
    SetIfSet(outputList, std::move(numbers));
}
