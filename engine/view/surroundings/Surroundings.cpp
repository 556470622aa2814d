/*
 * Holds the current landscape and blends the weather towards it. Show notes where the blend starts
 * and how long it takes, and Update moves it on each frame.
 */
#include "engine/view/surroundings/Surroundings.h"
#include "engine/data/Registry.h"
#include "engine/effect/Effect.h"
#include "engine/object/Statics.h"

REGISTER(Landscape);

Surroundings& Surroundings::Get() { return Statics<Surroundings>(); }

void Surroundings::Show(const Ref<Landscape>& to, float seconds) {
    Surroundings& self = Get();
    // Cleared even when the landscape stays the same, so a caller that wants a visit sets it
    // afterwards.
    self.isVisit = false;
    if (!to || to == self.landscape) return;
    self.landscape = to;
    // Starts from the weather as it is now, so a change in the middle of another blend doesn't
    // jump.
    self.before = self.weather;
    self.blendSeconds = seconds;
    self.blended = 0;
    // Without a duration Update has nothing to do, so the weather must be set here.
    if (seconds <= 0) self.weather = to->weather;
}

static Weather MixWeather(const Weather& from, const Weather& to, float share) {
    auto mix = [share](float a, float b) { return a + (b - a) * share; };
    auto tone = [share](const Color& a, const Color& b) { return Mix(a, b, share); };
    // Whatever isn't mixed below takes its new value at the first step, such as fog.isOn and sky
    // colours beyond the shorter list.
    Weather now = to;
    for (std::size_t i = 0; i < std::min(from.sky.size(), to.sky.size()); ++i) now.sky[i] = tone(from.sky[i], to.sky[i]);
    now.sun = {mix(from.sun.from, to.sun.from), mix(from.sun.height, to.sun.height),
               tone(from.sun.color, to.sun.color), mix(from.sun.strength, to.sun.strength)};
    now.disc = {glm::mix(from.disc.at, to.disc.at, share), mix(from.disc.size, to.disc.size), tone(from.disc.color, to.disc.color)};
    now.light = {tone(from.light.sky, to.light.sky), tone(from.light.ground, to.light.ground), tone(from.light.fill, to.light.fill)};
    now.rim = tone(from.rim, to.rim);
    now.shadow = tone(from.shadow, to.shadow);
    now.dust = tone(from.dust, to.dust);
    now.lamp = tone(from.lamp, to.lamp);
    now.dustAmount = mix(from.dustAmount, to.dustAmount);
    now.fog = {tone(from.fog.color, to.fog.color), mix(from.fog.start, to.fog.start),
               mix(from.fog.end, to.fog.end), mix(from.fog.height, to.fog.height), to.fog.isOn};
    now.grade = {mix(from.grade.bright, to.grade.bright), mix(from.grade.saturation, to.grade.saturation), mix(from.grade.vignette, to.grade.vignette)};
    return now;
}

void Surroundings::Update(float seconds) {
    // Once a blend is over the weather is left alone, so direct changes to it last; during a blend
    // they are overwritten.
    if (blended >= blendSeconds || !landscape) return;
    blended = std::min(blended + seconds, blendSeconds);
    // Eases in and out: after 1 of 4 seconds the share is about 0.16, not 0.25.
    weather = MixWeather(before, landscape->weather, glm::smoothstep(0.f, 1.f, blended / blendSeconds));
}
