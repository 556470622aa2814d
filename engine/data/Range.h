// The range in which a number in data must lie. It follows from the field's name: "fadeSeconds" can't be negative, nor "everyMeters" 0.
// A class can set other limits beside its fields:
//     static constexpr Limit limits[] = {{"seconds", {0.01, 600}}};
#pragma once
#include <limits>
#include <string_view>

struct Range {
    double least = -std::numeric_limits<double>::infinity(), most = std::numeric_limits<double>::infinity();
    bool Holds(double value) const { return value >= least && value <= most; }
};

struct Limit {
    std::string_view field;
    Range range;
};

/// The last known word of the name decides: "levelPosition" is a place, "positionLevel" a level. No known word: no limits.
Range FindRange(std::string_view fieldName);
