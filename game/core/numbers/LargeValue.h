// LargeValue: a number type for amounts that grow beyond a double, such as damage, health, prices and earnings.
#pragma once
#include "engine/object/Math.h"
#include <compare>
#include <optional>
#include <string>
#include <type_traits>

class JsonValue;
class JsonWriter;
class Names;
class Reader;
template <class T> struct ValueIo;

/// As exact as a double, without its upper limit. Numbers convert to it implicitly (health - 1.5f * damage) and back explicitly:
/// double(income), int(health). A value too large for that type becomes its maximum. Infinity and NaN become 0.
class LargeValue {
public:
    LargeValue() = default;
    template <class Number> requires std::is_arithmetic_v<Number>
    LargeValue(Number number) : LargeValue(Scaled(double(number), 0)) {}
    /// coefficient × 1000^magnitude
    LargeValue(double coefficient, int magnitude);

    template <class Number> requires(std::is_arithmetic_v<Number> && !std::is_same_v<Number, bool>)
    explicit operator Number() const {
        if constexpr (std::is_floating_point_v<Number>) return Number(ToDouble());
        else return Saturate<Number>(ToDouble());
    }
    bool IsZero() const { return number == 0; }

    /// For reports and logs; the screen uses KV_KiloFormat. Below 1000 the pattern counts: "0.##" gives 12.5. From there on it
    /// is always 1.500K, 2M, 2.250a; the letters go on after T as a to z, aa, ab and so on.
    std::string ToStringFormat(std::string_view format = {}) const;
    /// Reads 1500, 1.5K and 2.3aa, with the same letters.
    static std::optional<LargeValue> Parse(std::string_view);

    struct Parts {
        double coefficient = 0;  // 1 to 1000; less than 1 only for magnitude 0
        int magnitude = 0;       // the power of 1000
    };
    Parts GetParts() const;

    LargeValue operator-() const { return {-number, scale, AsItIs()}; }
    friend LargeValue operator+(const LargeValue& a, const LargeValue& b) {
        return a.scale == b.scale ? Scaled(a.number + b.number, a.scale) : AddUnlike(a, b);
    }
    friend LargeValue operator-(const LargeValue& a, const LargeValue& b) { return a + -b; }
    friend LargeValue operator*(const LargeValue& a, const LargeValue& b) {
        return Scaled(a.number * b.number, a.scale + b.scale);
    }
    friend LargeValue operator/(const LargeValue& a, const LargeValue& b) {
        return Scaled(a.number / b.number, a.scale - b.scale);
    }
    LargeValue& operator+=(const LargeValue& other) { return *this = *this + other; }
    LargeValue& operator-=(const LargeValue& other) { return *this = *this - other; }
    LargeValue& operator*=(const LargeValue& other) { return *this = *this * other; }
    LargeValue& operator/=(const LargeValue& other) { return *this = *this / other; }

    friend bool operator==(const LargeValue&, const LargeValue&) = default;
    friend std::partial_ordering operator<=>(const LargeValue& a, const LargeValue& b) {
        if (a.scale == b.scale) return a.number <=> b.number;
        return a.scale > b.scale ? a.number <=> 0.0 : 0.0 <=> b.number;
    }

private:
    struct AsItIs {};
    LargeValue(double number, std::int64_t scale, AsItIs) : number(number), scale(scale) {}

    // The value is number × limit^scale. Since the limit is a power of two, scaling loses no digit; since it is the root of a
    // double's range, two numbers can be multiplied before they are scaled.
    static constexpr double limit = 0x1p512;
    static LargeValue Scaled(double number, std::int64_t scale) {
        if (scale == 0 && std::abs(number) < limit) return {number, 0, AsItIs()};
        return Normalised(number, scale);
    }
    static LargeValue Normalised(double number, std::int64_t scale);
    static LargeValue AddUnlike(const LargeValue&, const LargeValue&);
    double ToDouble() const;

    double number = 0;       // below the limit, and at least 1 if scale is above 0
    std::int64_t scale = 0;  // never below 0
};

/// Content writes 1500 or "1.5K". A saved value reads back exactly the same.
template <> struct ValueIo<LargeValue> {
    static void Read(LargeValue&, const JsonValue&, Reader&);
    static void Write(const LargeValue&, JsonWriter&, const Names&);
};
