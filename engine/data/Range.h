// What a number in data can sensibly be. Its name says so: "fadeSeconds" are never negative, and what comes "every 0 m" never ends.
// A class that knows better says it beside its fields:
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

/// The last word that tells a kind decides: "levelPosition" is a place, "positionLevel" a level.
Range FindRange(std::string_view fieldName);
