#include "tools/sounds/SoundPlan.h"
#include <algorithm>
#include <cmath>

double Glide::At(double progress) const {
    if (points.size() == 1) return points[0];
    double place = progress * double(points.size() - 1), part = place - std::floor(place);
    double from = points[std::size_t(place)], to = points[std::size_t(std::ceil(place))];
    return from * std::pow(to / from, part);
}

void ValueIo<Glide>::Read(Glide& curve, const JsonValue& from, Reader& reader) {
    if (from.GetKind() == JsonKind::List) {
        reader.Read(curve.points, from);
    } else {
        reader.Read(curve.points.emplace_back(), from);
        curve.points.erase(curve.points.begin(), curve.points.end() - 1);
    }
    if (curve.points.empty() || std::ranges::min(curve.points) <= 0) {
        reader.AddProblem(from, "expected values above 0");
        curve.points = {1};
    }
}
