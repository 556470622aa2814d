// How failed tests write the game's own types: "Playing" and "1500" in place of the bytes in memory. CMakeLists.txt includes it
// in all tests.
#pragma once
#include "engine/data/EnumNames.h"
#include "engine/object/Ref.h"
#include "engine/time/DateTime.h"
#include "game/core/numbers/LargeValue.h"
#include <fmt/format.h>
#include <glm/glm.hpp>
#include <ostream>

inline void PrintTo(const LargeValue& value, std::ostream* out) { *out << fmt::format("{}", double(value)); }
inline void PrintTo(const DateTime& time, std::ostream* out) { *out << time.ToText(); }
inline void PrintTo(const TimeSpan& span, std::ostream* out) { *out << fmt::format("{} s", span.TotalSeconds()); }

template <class Enum> requires std::is_enum_v<Enum>
void PrintTo(const Enum& value, std::ostream* out) {
    std::string_view name;
    if constexpr (requires(void (*list)(std::string_view)) { ListNames(value, list); }) name = EnumName(value);
    *out << (name.empty() ? std::to_string(std::int64_t(value)) : std::string(name));
}

template <class T>
void PrintTo(const Ref<T>& ref, std::ostream* out) {
    if constexpr (requires { ref->Describe(); }) *out << (ref ? ref->Describe() : "nothing");
    else *out << fmt::format("a {} that isn't included here", TypeName<T>());
}

namespace glm {
template <length_t size, class T, qualifier way>
void PrintTo(const vec<size, T, way>& vector, std::ostream* out) {
    for (length_t i = 0; i < size; ++i) *out << (i ? ", " : "(") << vector[i];
    *out << ")";
}
}  // namespace glm
