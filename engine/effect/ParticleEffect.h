// Plays an Effect where its object stands: {"effect": "@Muzzle"}. It starts when it is enabled, unless "playsAtOnce" is false.
#pragma once
#include "engine/effect/EffectRun.h"
#include "engine/object/Component.h"

class ParticleEffect : public Component {
public:
    Ref<Effect> effect;
    bool playsAtOnce = true;
    float effectSize = 1;
    float simulationSpeed = 1;
    bool isUnscaled = false;  // keeps playing while the game is paused
    Color effectColor;        // multiplies the colours of the effect
    Color arcColor;           // what arcs without an `end` colour change to

    void Play();                // does nothing if it is already playing
    void Stop();                // no new particles appear; those in the air live on
    void Clear() { runs.clear(); }  // also removes the particles in the air
    void Restart();
    void PlayIfNotPlaying() { Play(); }
    bool IsPlaying() const;
    bool IsAlive(bool withChildren = true) const;  // it plays, or some of its particles are still in the air
    float GetDuration() const { return effect ? effect->seconds : 0; }

    void SetSimulationSpeed(float to) { simulationSpeed = to; }
    void SetUnscaled(bool isOn) { isUnscaled = isOn; }
    void SetColor(const Color& to) { effectColor = to; }

    /// Plays an effect once at a place, without a component.
    static void Show(const Ref<Effect>&, Vector3 at, Vector3 ahead = {0, 0, 1}, float size = 1);

    static void StepAll();                // called by the application each frame
    static void PaintAll(SpriteView&, std::uint32_t layers);  // called by the renderer

    FIELDS(ParticleEffect, Component, effect, playsAtOnce, effectSize, simulationSpeed, isUnscaled, effectColor, arcColor)
    OPERATIONS(ParticleEffect, Play, Stop, Clear, Restart, PlayIfNotPlaying, SetSimulationSpeed, SetUnscaled, SetColor)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Wake();
    void Rest();
    void Step(float seconds);

    std::vector<EffectRun> runs;  // the latest last; earlier ones may still have particles in the air
    EffectTrack track;
    float time = 0;
    bool isAwake = false;         // whether it has runs: only then it is updated and drawn
};
