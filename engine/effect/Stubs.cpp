#include "engine/data/Registry.h"
#include "engine/effect/LineEffect.h"
#include "engine/effect/ParticleEffect.h"
REGISTER(Effect);
REGISTER_LOOK(ParticleEffect);
REGISTER(LineEffect);
REGISTER(TrailEffect);
float Effect::GetLongestLife() const { return 0; }
void ParticleEffect::Play() {}
void ParticleEffect::Stop() {}
void ParticleEffect::Clear() {}
void ParticleEffect::Restart() {}
bool ParticleEffect::IsPlaying() const { return false; }
bool ParticleEffect::IsAlive(bool) const { return false; }
void ParticleEffect::Show(const Ref<Effect>&, Vector3, Vector3, float) {}
void ParticleEffect::OnEnable() {}
void ParticleEffect::OnDisable() {}
void LineEffect::OnEnable() {}
void LineEffect::OnDisable() {}
void TrailEffect::Clear() {}
void TrailEffect::OnEnable() {}
void TrailEffect::OnDisable() {}
