#include "engine/effect/ParticleEffect.h"
#include "engine/data/Registry.h"
#include "engine/object/Roster.h"
#include "engine/time/Time.h"
#include "engine/view/View.h"

REGISTER(Effect);
REGISTER_LOOK(ParticleEffect);

namespace {
struct LooseEffect {
    Ref<Effect> effect;
    EffectRun run;
    float size;
};
struct LooseEffects {
    std::vector<LooseEffect> all;
    float time = 0;
};
}  // namespace

float Effect::GetLongestLife() const {
    float longest = light.strength > 0 ? light.seconds : 0;
    for (auto& kind : sprites) longest = std::max(longest, kind.delay.y + kind.life.y);
    for (auto& arc : arcs) longest = std::max(longest, arc.delay + arc.sweepSeconds + arc.life);
    return longest;
}

void ParticleEffect::OnEnable() {
    if (playsAtOnce) Play();
    Wake();
}
void ParticleEffect::OnDisable() {
    Clear();
    Rest();
}

void ParticleEffect::Wake() {
    if (runs.empty() || !IsActiveAndEnabled() || std::exchange(isAwake, true)) return;
    Statics<Roster<ParticleEffect>>().Enter(*this);
}
void ParticleEffect::Rest() {
    time = 0;  // small values keep the clock precise
    if (std::exchange(isAwake, false)) Statics<Roster<ParticleEffect>>().Leave(*this);
}

void ParticleEffect::Play() {
    if (!effect || IsPlaying()) return;
    float stop = effect->loops ? 1e9f : time + effect->seconds;
    runs.push_back({.start = time, .stop = stop, .seed = DrawEffectSeed()});
    if (View::Get()) {
        runs.back().place = GetObject().GetPlace();
        runs.back().share = ShareOfEffect(*effect, GetObject().GetPosition());
    }
    track.stops.clear();
    Wake();
}
void ParticleEffect::Stop() {
    if (IsPlaying()) runs.back().stop = std::max(time, effect ? runs.back().start + effect->atLeast : time);
}
void ParticleEffect::Restart() { Stop(); Play(); }

bool ParticleEffect::IsPlaying() const { return !runs.empty() && time < runs.back().stop; }
bool ParticleEffect::IsAlive(bool withChildren) const {
    if (effect && std::ranges::any_of(runs, [&](auto& run) { return !run.IsOver(*effect, time); })) return true;
    return withChildren && std::ranges::any_of(GetObject().GetAllInChildren<ParticleEffect>(), [&](auto* one) { return one != this && one->IsAlive(false); });
}

void ParticleEffect::Step(float seconds) {
    time += seconds * simulationSpeed;
    if (effect) std::erase_if(runs, [&](auto& run) { return run.IsOver(*effect, time); });
    if (runs.empty()) return Rest();
    if (effect && View::Get() && IsPlaying()) track.Add(time, GetObject().GetPlace(), effect->GetLongestLife());
}

void ParticleEffect::Show(const Ref<Effect>& effect, Vector3 at, Vector3 ahead, float size) {
    if (!effect) return;
    std::uint32_t seed = DrawEffectSeed();  // also without a View, so that later effects get the same seeds
    if (!View::Get()) return;
    auto& loose = Statics<LooseEffects>();
    Matrix place = glm::mat4_cast(TurnTowards(ahead));
    place[3] = Vector4(at, 1);
    loose.all.push_back({effect, {loose.time, loose.time + effect->seconds, place, seed, ShareOfEffect(*effect, at)}, size});
}

void ParticleEffect::StepAll() {
    float scaled = Time::Delta(), unscaled = Time::UnscaledDelta();
    Statics<Roster<ParticleEffect>>().Each([&](ParticleEffect& one) { one.Step(one.isUnscaled ? unscaled : scaled); });
    auto& [all, time] = Statics<LooseEffects>();
    time += scaled;
    std::erase_if(all, [time = time](auto& one) { return one.run.IsOver(*one.effect, time); });
    if (all.empty()) time = 0;
}

void ParticleEffect::PaintAll(SpriteView& view, std::uint32_t layers) {
    for (ParticleEffect* one : Statics<Roster<ParticleEffect>>().GetAll()) {
        if (!one || !one->effect || !(layers >> one->GetObject().layer & 1)) continue;
        const Matrix& here = one->GetObject().GetPlace();
        float size = one->effectSize;
        for (const EffectRun& run : one->runs)
            run.Paint(*one->effect, one->time, here, &run == &one->runs.back() ? &one->track : nullptr, size, one->effectColor, one->arcColor, view);
    }
    auto& [all, time] = Statics<LooseEffects>();
    if (layers & 1)
        for (auto& [effect, run, size] : all) run.Paint(*effect, time, *run.place, nullptr, size, {}, {}, view);
}
