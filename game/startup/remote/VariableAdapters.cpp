/*
 * Converts between text and the typed value of a shared variable. AdaptVariable() finds the
 * variable's real type and wraps it in the matching adapter, whose SetValue() parses the text into
 * a local value first and writes to the variable only on success.
 */
#include "game/startup/remote/VariableAdapters.h"
#include "game/core/library/Utility.h"
#include <fmt/format.h>
#include <charconv>

// ---- parsing a text; false if it doesn't fit the type

template <class Number>
static bool ReadVariable(std::string text, Number& to) {
    std::string_view digits = text;
    // std::from_chars takes no leading plus, so "+5" is parsed as "5".
    if (digits.starts_with('+')) digits.remove_prefix(1);
    Number number{};
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // The whole text must be used up: "12px" fails, and so does "2.5" for an int, where parsing
    // stops at the point. isfinite() turns away "inf" and "nan", which from_chars accepts for
    // floating-point types.
    if (error != std::errc() || end != digits.data() + digits.size() || !std::isfinite(double(number))) return false;
    to = number;
    return true;
}
static bool ReadVariable(std::string text, bool& to) {
    text = Utility::ToLower(text);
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
    // Only the test for "null" trims and lowers; other texts are stored with their spaces and
    // capitals.
    if constexpr (std::is_same_v<T, std::string>) return variable->SetValue(Utility::ToLower(Utility::Trim(text)) == "null" ? "" : text);
    else {
        T value{};
        if (!ReadVariable(Utility::Trim(text), value)) throw std::runtime_error(fmt::format("Value '{}' is not compatible with {}Variable", text, TypeName()));
        variable->SetValue(value);
    }
}

// Other files link to these instantiations; a new simple type needs one here, a typeName and a
// place in AdaptVariable()'s list.
template class VariableAdapter<bool>;
template class VariableAdapter<int>;
template class VariableAdapter<float>;
template class VariableAdapter<double>;
template class VariableAdapter<std::string>;

template <class... Types>
static std::unique_ptr<IVariableAdapter> AdaptAny(SharedVariableBase& variable) {
    std::unique_ptr<IVariableAdapter> adapter;
    // The null pointer only carries the type T; if no type matches, adapter stays null.
    auto attempt = [&]<class T>(T*) {
        if (auto* known = dynamic_cast<SharedVariable<T>*>(&variable)) adapter = std::make_unique<VariableAdapter<T>>(known);
    };
    (attempt(static_cast<Types*>(nullptr)), ...);
    return adapter;
}
std::unique_ptr<IVariableAdapter> AdaptVariable(SharedVariableBase& variable) { return AdaptAny<bool, int, float, double, std::string>(variable); }
