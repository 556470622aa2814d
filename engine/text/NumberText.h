// Turns numbers into text, in the same way for every language: with a decimal point, and no separators between thousands.
#pragma once
#include <concepts>
#include <span>
#include <string>
#include <string_view>

/// The pattern:  "0" 12   "0.#" "0.##" at most so many decimals   "0.00" exactly two   "00" "000" at least so many digits
/// "#.##" no 0 before the point   "F2" "N2" two decimals   "" as short as it reads back the same. Other letters stay as they
/// are: "#007". A half is rounded away from 0.
std::string NumberText(double value, std::string_view pattern = {});

/// A value for a placeholder of a text. Whole numbers show no decimals, and floats as many as they really have.
class TextValue {
public:
    TextValue(std::integral auto value) : number(double(value)) {}
    TextValue(double value) : number(value) {}
    TextValue(float value);
    TextValue(std::string_view value) : text(value), isText(true) {}
    TextValue(const std::string& value) : text(value), isText(true) {}
    TextValue(const char* value) : text(value), isText(true) {}

    void AddTo(std::string& text, std::string_view pattern) const;

private:
    double number = 0;
    std::string_view text;  // the caller's: valid during the call that it is passed to
    bool isText = false;
};

/// Puts values into "{0}" or "{1:0.##}". A placeholder without a value stays as it is; "{{" is a brace.
std::string FillText(std::string_view pattern, std::span<const TextValue> values);
template <class... Values>
std::string FillText(std::string_view pattern, const Values&... values) {
    const TextValue all[] = {TextValue(values)..., TextValue(0)};
    return FillText(pattern, std::span(all, sizeof...(Values)));
}

/// Which values a text has placeholders for, one bit each: 3 for "{1:0.#} and {0}".
unsigned FindPlaces(std::string_view pattern);
