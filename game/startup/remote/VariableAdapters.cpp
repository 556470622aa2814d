#include "game/startup/remote/VariableAdapters.h"
#include <fmt/format.h>
#include <charconv>

std::string TrimText(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return std::string(text.substr(0, text.find_last_not_of(blanks) + 1));
}
static std::string InLowerCase(std::string text) {
    for (char& letter : text) if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
    return text;
}

// ---- what each type makes of a text; false if it doesn't fit

template <class Number>
static bool ReadVariable(std::string text, Number& to) {
    std::string_view digits = text;
    if (digits.starts_with('+')) digits.remove_prefix(1);
    Number number{};
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (error != std::errc() || end != digits.data() + digits.size() || !std::isfinite(double(number))) return false;
    to = number;
    return true;
}
static bool ReadVariable(std::string text, bool& to) {
    text = InLowerCase(text);
    to = text == "true" || text == "1";
    return to || text == "false" || text == "0";
}

template <class T> static constexpr const char* typeName = "";
template <> constexpr const char* typeName<bool> = "Bool";
template <> constexpr const char* typeName<int> = "Int";
template <> constexpr const char* typeName<float> = "Float";
template <> constexpr const char* typeName<double> = "Double";
template <> constexpr const char* typeName<std::string> = "String";

template <class T> const char* VariableAdapter<T>::TypeName() const { return typeName<T>; }

template <class T>
std::string VariableAdapter<T>::GetValue() const { return variable ? fmt::format("{}", variable->GetValue()) : ""; }

template <class T>
void VariableAdapter<T>::SetValue(const std::string& text) {
    if (!variable) throw std::runtime_error(fmt::format("{}Variable not assigned", TypeName()));
    if constexpr (std::is_same_v<T, std::string>) return variable->SetValue(InLowerCase(TrimText(text)) == "null" ? "" : text);
    else {
        T value{};
        if (!ReadVariable(TrimText(text), value)) throw std::runtime_error(fmt::format("Value '{}' is not compatible with {}Variable", text, TypeName()));
        variable->SetValue(value);
    }
}

template class VariableAdapter<bool>;
template class VariableAdapter<int>;
template class VariableAdapter<float>;
template class VariableAdapter<double>;
template class VariableAdapter<std::string>;

template <class... Types>
static std::unique_ptr<IVariableAdapter> AdaptAny(SharedVariableBase& variable) {
    std::unique_ptr<IVariableAdapter> adapter;
    auto attempt = [&]<class T>(T*) {
        if (auto* known = dynamic_cast<SharedVariable<T>*>(&variable)) adapter = std::make_unique<VariableAdapter<T>>(known);
    };
    (attempt(static_cast<Types*>(nullptr)), ...);
    return adapter;
}
std::unique_ptr<IVariableAdapter> AdaptVariable(SharedVariableBase& variable) { return AdaptAny<bool, int, float, double, std::string>(variable); }
