// Letters of names and keys, which are the same on every system. std::toupper and its relatives ask for the system's language: in Turkish,
// no asset would be found whose name begins with the capital of an 'i'.
#pragma once

namespace Ascii {

constexpr bool IsUpper(char c) { return c >= 'A' && c <= 'Z'; }
constexpr bool IsLower(char c) { return c >= 'a' && c <= 'z'; }
constexpr bool IsLetter(char c) { return IsUpper(c) || IsLower(c); }
constexpr bool IsDigit(char c) { return c >= '0' && c <= '9'; }
constexpr bool IsSpace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }
constexpr char ToUpper(char c) { return IsLower(c) ? char(c - 'a' + 'A') : c; }
constexpr char ToLower(char c) { return IsUpper(c) ? char(c - 'A' + 'a') : c; }

}  // namespace Ascii
