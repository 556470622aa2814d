// Plays an effect where its object stands: {"effect": "@Muzzle"}. It begins when it is enabled, unless data say no.
#pragma once
#include "engine/effect/EffectRun.h"
#include "engine/object/Component.h"

class ParticleEffect : public Component {
public:
    Ref<Effect> effect;
    bool playsAtOnce = true;
    float effectSize = 1;
    float simulationSpeed = 1;
    bool isUnscaled = false;  // goes on while the game is paused
    Color effectColor;        // multiplies its own colours
    Color arcColor;           // what arcs turn into that don't say it

    void Play();                // does nothing while it plays
    void Stop();                // nothing new; what flies lives on
    void Clear() { runs.clear(); }  // and takes away what flies
    void Restart();
    void PlayIfNotPlaying() { Play(); }
    bool IsPlaying() const;
    bool IsAlive(bool withChildren = true) const;  // plays, or something still flies
    float GetDuration() const { return effect ? effect->seconds : 0; }

    void SetSimulationSpeed(float to) { simulationSpeed = to; }
    void SetUnscaled(bool isOn) { isUnscaled = isOn; }
    void SetColor(const Color& to) { effectColor = to; }

    /// An effect that nobody needs to hold: it goes when it is over.
    static void Show(const Ref<Effect>&, Vector3 at, Vector3 ahead = {0, 0, 1}, float size = 1);

    static void StepAll();                // the application's
    static void PaintAll(SpriteView&, std::uint32_t layers);  // the renderer's

    FIELDS(ParticleEffect, Component, effect, playsAtOnce, effectSize, simulationSpeed, isUnscaled, effectColor, arcColor)
    OPERATIONS(ParticleEffect, Play, Stop, Clear, Restart, PlayIfNotPlaying, SetSimulationSpeed, SetUnscaled, SetColor)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Wake();
    void Rest();
    void Step(float seconds);

    std::vector<EffectRun> runs;  // the latest last; earlier ones may still have something in the air
    EffectTrack track;
    float time = 0;
    bool isAwake = false;         // only those that show something are moved and painted
};
