/*
 * Tells how far a movement has come at a given time, from a fixed formula in Evaluate or from the
 * keys of a Curve. The constructor of Curve sorts the keys and fills in missing slopes, so At only
 * has to find the two keys around a time and blend them. Read passes its keys through that
 * constructor, too.
 */
#include "engine/time/Ease.h"
#include <algorithm>
#include <cmath>
#include <numbers>

namespace {
constexpr float pi = std::numbers::pi_v<float>;

// The "In" form of each kind. "Out" is the same backwards, and "InOut" is half of each.
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Quint(float t) { return t * t * t * t * t; }
float Sine(float t) { return 1 - std::cos(t * pi / 2); }
float Expo(float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }
float Circ(float t) { return 1 - std::sqrt(std::max(0.f, 1 - t * t)); }
float Elastic(float t) { return t <= 0 ? 0 : -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f); }
float Back(float t) { return t * t * (2.70158f * t - 1.70158f); }
float Bounce(float t) {
    constexpr float hop = 2.75f, steep = 7.5625f;
    float left = 1 - t;
    // Bounce runs backwards from the end, through four parabolas that meet where the result is 0.
    // Since 2.75 * 2.75 = 7.5625, the second one starts at left = 1 / 2.75 with 0.25 + 0.75 = 1,
    // which gives 0, and peaks at 1 - 0.75 = 0.25.
    float middle = left < 1 / hop ? 0 : left < 2 / hop ? 1.5f / hop : left < 2.5f / hop ? 2.25f / hop : 2.625f / hop;
    float floor = left < 1 / hop ? 0 : left < 2 / hop ? 0.75f : left < 2.5f / hop ? 0.9375f : 0.984375f;
    return 1 - (steep * (left - middle) * (left - middle) + floor);
}

// Must keep the order of the kinds in Ease, because Evaluate computes the index from the enum's
// value.
constexpr float (*waysIn[])(float) = {Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce};
}  // namespace

float Evaluate(Ease ease, float share) {
    if (share <= 0) return 0;
    if (share >= 1) return 1;
    if (ease == Ease::Linear) return share;
    // InOutQuad is 6, so kind is 5: 5 / 3 = 1 picks Quad and 5 % 3 = 2 the InOut form. A share of
    // 0.75 then gives 1 - 0.25 / 2 = 0.875.
    int kind = int(ease) - 1;
    auto in = waysIn[kind / 3];
    if (kind % 3 == 0) return in(share);
    if (kind % 3 == 1) return 1 - in(1 - share);
    return share < 0.5f ? in(2 * share) / 2 : 1 - in(2 - 2 * share) / 2;
}

/// Slopes that keep each stretch between its two values: a key that is higher or lower than both its neighbours is level.
static float SlopeAt(const std::vector<Curve::Key>& keys, std::size_t i) {
    auto rise = [&](std::size_t from) {
        float time = keys[from + 1].at - keys[from].at;
        // Two keys at the same time make a jump, which counts as level here instead of dividing by
        // 0.
        return time > 0 ? (keys[from + 1].value - keys[from].value) / time : 0;
    };
    if (keys.size() < 2) return 0;
    if (i == 0) return rise(0);
    if (i + 1 == keys.size()) return rise(i - 1);
    float before = rise(i - 1), after = rise(i);
    // The harmonic mean stays near the flatter side: slopes of 1 and 3 give 1.5. The test for <= 0
    // also keeps the sum from being 0.
    return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

Curve::Curve(std::vector<Key> given) : keys(std::move(given)) {
    // SlopeAt needs sorted neighbours. Keys with equal times keep their given order, which decides
    // the direction of a jump.
    std::ranges::stable_sort(keys, {}, &Key::at);
    for (std::size_t i = 0; i < keys.size(); ++i)
        if (!keys[i].hasSlopes) keys[i].slopeBefore = keys[i].slopeAfter = SlopeAt(keys, i);
}

float Curve::At(float time) const {
    // Finds the first key after this time, so length below is above 0, and at a jump the later
    // key's value holds already.
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::at);
    if (next == keys.begin()) return keys.empty() ? 0 : keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key &from = next[-1], &to = *next;
    float length = to.at - from.at, t = (time - from.at) / length, rest = 1 - t;
    // A cubic Hermite blend: t = 0 gives from.value, t = 1 gives to.value, and level slopes give
    // their mean at t = 0.5.
    return rest * rest * ((1 + 2 * t) * from.value + t * length * from.slopeAfter) +
           t * t * ((1 + 2 * rest) * to.value - rest * length * to.slopeBefore);
}

void ValueIo<Curve>::Read(Curve& curve, const JsonValue& from, Reader& reader) {
    if (!reader.Expect(from, JsonKind::List, "a list of keys, each [time, value]")) return;
    std::vector<Curve::Key> keys;
    for (const JsonValue& item : from.GetItems()) {
        std::vector<float> numbers;
        ValueIo<std::vector<float>>::Read(numbers, item, reader);
        if (numbers.size() < 2 || numbers.size() > 4) {
            reader.AddProblem(item, "a key is [time, value], and may add its slope, or the slopes before and after it");
            continue;
        }
        Curve::Key key{numbers[0], numbers[1]};
        key.hasSlopes = numbers.size() > 2;
        if (key.hasSlopes) {
            key.slopeBefore = numbers[2];
            // With three numbers this is the same one as slopeBefore; only a fourth makes a
            // corner.
            key.slopeAfter = numbers.back();
        }
        if (!keys.empty() && key.at < keys.back().at) reader.AddProblem(item, "comes before the key above it");
        keys.push_back(key);
    }
    curve = Curve(std::move(keys));
}

void ValueIo<Curve>::Write(const Curve& curve, JsonWriter& to, const Names&) {
    to.BeginList();
    for (auto& key : curve.GetKeys()) {
        to.BeginList();
        // Computed slopes are written as well, so a curve that is read back takes them as given.
        for (float number : {key.at, key.value, key.slopeBefore, key.slopeAfter}) to.Number(number);
        to.EndList();
    }
    to.EndList();
}
