#include "engine/effect/LineEffect.h"
#include "engine/data/Registry.h"
#include "engine/object/Roster.h"
#include "engine/time/Time.h"
#include "engine/view/View.h"

REGISTER(LineEffect);
REGISTER(TrailEffect);

void LineEffect::OnEnable() { Statics<Roster<LineEffect>>().Enter(*this); }
void LineEffect::OnDisable() { Statics<Roster<LineEffect>>().Leave(*this); }

void LineEffect::PaintAll(SpriteView& view, std::uint32_t layers) {
    for (LineEffect* one : Statics<Roster<LineEffect>>().GetAll()) {
        if (!one || !(layers >> one->GetObject().layer & 1)) continue;
        const Matrix place = one->isInWorld ? Matrix(1) : one->GetObject().GetPlace();
        for (std::size_t i = 0; i + 1 < one->points.size(); ++i) {
            float share = (float(i) + 0.5f) / float(one->points.size() - 1);
            Color color = one->lineEnd.a < 0 ? one->lineColor : Mix(one->lineColor, one->lineEnd, share);
            float width = one->endWidth < 0 ? one->width : one->width + (one->endWidth - one->width) * share;
            view.AddLine(place * Vector4(one->points[i], 1), place * Vector4(one->points[i + 1], 1), width, color, one->glow);
        }
    }
}

void TrailEffect::OnEnable() { Statics<Roster<TrailEffect>>().Enter(*this); }
void TrailEffect::OnDisable() {
    Statics<Roster<TrailEffect>>().Leave(*this);
    Clear();
}

void TrailEffect::StepAll() {
    if (!View::Get()) return;  // nothing depends on trails
    for (TrailEffect* one : Statics<Roster<TrailEffect>>().GetAll()) {
        if (!one) continue;
        for (Stop& stop : one->stops) stop.age += Time::Delta();
        std::erase_if(one->stops, [&](auto& stop) { return stop.age >= one->seconds; });
        if (one->seconds > 0 && Time::Delta() > 0) one->stops.push_back({one->GetObject().GetPosition(), 0});
    }
}

void TrailEffect::PaintAll(SpriteView& view, std::uint32_t layers) {
    for (TrailEffect* one : Statics<Roster<TrailEffect>>().GetAll()) {
        if (!one || !(layers >> one->GetObject().layer & 1)) continue;
        for (std::size_t i = 0; i + 1 < one->stops.size(); ++i) {
            float share = std::min(one->stops[i].age / std::max(one->seconds, 1e-3f), 1.f);
            view.AddLine(one->stops[i].at, one->stops[i + 1].at, one->width * (1 - 0.7f * share), Mix(one->trailColor, one->trailEnd, share), one->glow);
        }
    }
}
