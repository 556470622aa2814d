#include "engine/effect/EffectRun.h"
#include "engine/object/Statics.h"
#include "engine/time/Time.h"
#include "engine/view/GraphicsQuality.h"
#include <algorithm>
#include <cmath>

namespace {
/// Random numbers for one particle, the same in every frame.
class SpotLots {
public:
    SpotLots(std::uint32_t seed, std::size_t kind, int number)
        : state(seed ^ std::uint32_t(kind) * 0x9E3779B9u ^ std::uint32_t(number) * 0x85EBCA6Bu) {
        Next();
        Next();
    }
    float Between(float low, float high) { return low + (high - low) * float(Next() >> 8) / 16777216.f; }
    float In(Vector2 range) { return Between(range.x, range.y); }
    Vector3 Around() {
        float x = Between(-1, 1), y = Between(-1, 1), z = Between(-1, 1);
        return {x, y, z};
    }

private:
    std::uint32_t Next() {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state = state ? state * 0x2C9277B5u + 1 : 1;
    }
    std::uint32_t state;
};
struct EffectSeeds { std::uint32_t last = 0; };

struct LatelyBegun {
    struct One {
        const Effect* effect;
        Vector3 at;
        double time;
    };
    std::vector<One> all;
};

/// Whether a particle is left out at the present graphics quality. Never the first one, which may be the whole effect.
bool IsSpared(int number, float shownShare) {
    double turn = number * 0.618034;
    return shownShare < 1 && turn - std::floor(turn) >= double(shownShare);
}

Vector3 ScaledTurn(const Matrix& place, Vector3 way) {
    Vector3 turned = glm::mat3(place) * way;
    float length = glm::length(turned);
    return length > 1e-6f ? turned / length : Vector3(0, 0, 1);
}

struct SpotPainter {
    const EffectSprites& kind;
    float size;
    const Color& tone;
    SpriteView& view;

    void Paint(SpotLots lots, float age, float life, const Matrix& born) const {
        float share = age / life;
        Vector3 spot = kind.at + kind.strew * lots.Around();
        Vector3 way = ScaledTurn(born, kind.way);
        if (kind.spread > 0) way = glm::normalize(way * (1 - kind.spread * 0.999f) + lots.Around() * kind.spread);
        float speed = lots.In(kind.speed) * size, radius = lots.In(kind.radius) * size * (1 + (kind.grows - 1) * share);
        float gone = kind.drag > 0 ? speed * (1 - std::exp(-kind.drag * age)) / kind.drag : speed * age;
        Vector3 at = Vector3(born * Vector4(spot * size, 1)) + way * gone;
        float fall = kind.falls * age;
        at.y -= fall * age * 0.5f;
        if (kind.falls > 0) at.y = std::max(at.y, radius);  // it comes to rest on the ground
        Vector3 along(0);
        if (kind.turn != 0) {
            float angle = glm::radians(kind.turn);
            along = (view.right * std::cos(angle) + view.up * std::sin(angle)) * (kind.stretch * size * 0.5f);
        } else if (kind.stretch > 0) {
            Vector3 flight = way * std::max(speed * std::exp(-kind.drag * age), 1e-3f) - Vector3(0, fall, 0);
            along = glm::normalize(flight) * (kind.stretch * size * 0.5f);
        }
        view.sprites.push_back({at, along, radius, ColorAt(share), false});
    }

    Vector4 ColorAt(float share) const {
        Color color = kind.end.a < 0 ? kind.color : Mix(kind.color, kind.end, share);
        float alpha = color.a * tone.a * (1 - share * share);
        return Vector4(ToLight(color) * ToLight(tone) * (kind.bright * alpha), kind.solid * alpha);
    }
};

/// Draws one arc at one moment: its head runs from end to end, and each part fades after the head has passed it.
class ArcPainter {
public:
    ArcPainter(const EffectArc& arc, float age, const Matrix& born, float size, const Color& tone, const Color& end, SpriteView& view)
        : arc(arc), age(age - arc.delay), size(size), tone(tone), end(arc.end.a < 0 ? end : arc.end), view(view), middle(born * Vector4(arc.at * size, 1)) {
        Matrix plane = born * glm::mat4_cast(TurnFromDegrees(arc.turn));
        ahead = arc.facesEye ? view.up : ScaledTurn(plane, {0, 0, 1});
        right = arc.facesEye ? view.right : ScaledTurn(plane, {1, 0, 0});
    }
    void Paint() const {
        if (age < 0 || age >= arc.sweepSeconds + arc.life) return;
        float head = arc.sweepSeconds > 0 ? std::min(1.f, age / arc.sweepSeconds) : 1;
        int pieces = std::max(2, int(std::abs(arc.degrees.y - arc.degrees.x) * head / 15));
        ArcPiece piece;
        for (int i = 0; i <= pieces; ++i) {
            piece.inner[0] = piece.inner[1];
            piece.outer[0] = piece.outer[1];
            piece.color[0] = piece.color[1];
            SetEnd(piece, head * float(i) / float(pieces));
            if (i > 0) view.arcs.push_back(piece);
        }
    }

private:
    void SetEnd(ArcPiece& piece, float way) const {
        float angle = glm::radians(glm::mix(arc.degrees.x, arc.degrees.y, way));
        float radius = glm::mix(arc.radius.x, arc.radius.y, age / (arc.sweepSeconds + arc.life));
        bool isRing = std::abs(arc.degrees.y - arc.degrees.x) >= 360;
        float half = 0.5f * arc.thick * (isRing ? 1 : std::sqrt(std::max(0.f, std::sin(way * 3.14159265f))));
        Vector3 out = ahead * std::cos(angle) + right * std::sin(angle);
        piece.inner[1] = middle + out * ((radius - half) * size);
        piece.outer[1] = middle + out * ((radius + half) * size);
        piece.color[1] = ColorAt(std::clamp((age - way * arc.sweepSeconds) / arc.life, 0.f, 1.f));
    }
    Vector4 ColorAt(float share) const {
        Color color = Mix(arc.color, end, std::min(1.f, 2.5f * share));
        float alpha = color.a * tone.a * (1 - share * share);
        return Vector4(ToLight(color) * ToLight(tone) * (arc.bright * alpha), arc.solid * alpha);
    }

    const EffectArc& arc;
    float age, size;
    const Color &tone, &end;
    SpriteView& view;
    Vector3 middle, ahead, right;
};
}  // namespace

std::uint32_t CountEffects() { return Statics<EffectSeeds>().last; }
std::uint32_t DrawEffectSeed() { return ++Statics<EffectSeeds>().last * 2654435769u; }

float ShareOfEffect(const Effect& effect, Vector3 at) {
    constexpr double together = 0.2;
    constexpr float near = 2.5f;
    if (effect.loops) return 1;
    auto& all = Statics<LatelyBegun>().all;
    double now = Time::Scaled();
    std::erase_if(all, [&](auto& one) { return std::abs(now - one.time) > together; });
    auto others = std::ranges::count_if(all, [&](auto& one) { return one.effect == &effect && glm::distance(one.at, at) < near; });
    all.push_back({&effect, at, now});
    return std::max(0.5f, 1 / std::sqrt(1 + 0.5f * float(others)));
}

void EffectTrack::Add(float time, const Matrix& place, float keepSeconds) {
    if (!stops.empty() && time - stops.back().time < 0.015f) return;
    if (stops.size() > 1 && stops[1].time < time - keepSeconds) stops.erase(stops.begin());
    stops.push_back({time, place});
}

Matrix EffectTrack::At(float time) const {
    auto next = std::ranges::find_if(stops, [&](auto& stop) { return stop.time >= time; });
    if (next == stops.begin()) return next->place;
    if (next == stops.end()) return stops.back().place;
    const Stop& last = *(next - 1);
    Matrix place = last.place;
    place[3] = glm::mix(last.place[3], next->place[3], (time - last.time) / std::max(next->time - last.time, 1e-5f));
    return place;
}

void EffectRun::Paint(const Effect& effect, float time, const Matrix& here, const EffectTrack* track, float size, const Color& tone,
                      const Color& arcEnd, SpriteView& view) const {
    size *= share;
    float age = (time - start) / share, cycle = std::max(effect.seconds, 0.01f), shownShare = GraphicsQuality::Now().effects;
    for (std::size_t i = 0; i < effect.sprites.size(); ++i) {
        const EffectSprites& kind = effect.sprites[i];
        float longest = kind.life.y + kind.delay.y;
        SpotPainter painter{kind, size, tone, view};
        auto show = [&](int number, float birth) {
            if (IsSpared(number, shownShare)) return;
            SpotLots lots(seed, i, number);
            birth += lots.In(kind.delay);
            float life = std::max(lots.In(kind.life), 0.01f);
            if (age < birth || age > birth + life || birth + start > stop) return;
            Matrix born = !kind.stays ? here : track && !track->stops.empty() ? track->At(start + birth) : place.value_or(here);
            painter.Paint(lots, age - birth, life, born);
        };
        int lastCycle = effect.loops ? int(age / cycle) : 0, firstCycle = effect.loops ? std::max(0, int((age - longest) / cycle)) : 0;
        for (int round = firstCycle; round <= lastCycle; ++round)
            for (int n = 0; n < int(kind.count); ++n) show(round * 1009 + n, float(round) * cycle);
        if (kind.rate <= 0) continue;
        float until = effect.loops ? age : std::min(age, effect.seconds);
        for (int n = std::max(0, int((age - longest) * kind.rate)); float(n) / kind.rate <= until; ++n) show(1 << 20 | n, float(n) / kind.rate);
    }
    float arcAge = effect.loops ? std::fmod(age, cycle) : age;  // in a loop, an arc that lasts longer than the effect is cut off
    for (const EffectArc& arc : effect.arcs) ArcPainter(arc, arcAge, arc.stays ? place.value_or(here) : here, size, tone, arcEnd, view).Paint();
    const EffectLight& light = effect.light;
    float lit = light.seconds > 0 ? 1 - age / light.seconds : time < stop ? 1 : 0;
    if (light.strength > 0 && lit > 0)
        view.lamps.push_back({here * Vector4(light.at * size, 1), ToLight(light.color) * ToLight(tone) * (light.strength * lit)});
}

void SpriteView::AddLine(Vector3 from, Vector3 to, float width, const Color& color, float glow) {
    if (glm::distance(from, to) < 1e-4f || color.a <= 0) return;
    sprites.push_back({(from + to) * 0.5f, (to - from) * 0.5f, width * 0.5f, Vector4(ToLight(color) * color.a * (1 + glow), color.a * (1 - glow)), true});
}
