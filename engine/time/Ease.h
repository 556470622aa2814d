// How a movement between two values spreads over its time. In data an Ease is a name, a Curve a list of keys.
#pragma once
#include "engine/data/Fields.h"
#include <vector>

/// Each begins at 0 and ends exactly at 1. Back and Elastic go beyond these in between.
enum class Ease : unsigned char {
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce
};
NAMES(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart,
      InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InElastic, OutElastic,
      InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce)

float Evaluate(Ease, float share);  // of the time, 0 to 1

/// A smooth curve that never goes beyond the values of its keys: {"bounceCurve": [[0, 0], [0.3, 1], [1, 0]]}, each key a time
/// and a value. A key may add its slope, or the slopes before and after it, to make a corner: [0.5, 0, -4, 4].
class Curve {
public:
    struct Key {
        float at = 0, value = 0;
        float slopeBefore = 0, slopeAfter = 0;
        bool hasSlopes = false;
    };

    Curve() = default;
    explicit Curve(std::vector<Key>);

    /// Outside its keys it stays at the first or last value; a curve without keys is 0.
    float At(float time) const;
    bool IsEmpty() const { return keys.empty(); }
    float GetEnd() const { return keys.empty() ? 0 : keys.back().at; }
    const std::vector<Key>& GetKeys() const { return keys; }

private:
    std::vector<Key> keys;  // sorted by time, with all slopes computed
};

#include "engine/data/Registry.h"

template <> struct ValueIo<Curve> {
    static void Read(Curve&, const JsonValue&, Reader&);
    static void Write(const Curve&, JsonWriter&, const Names&);
};
