#include "game/audio_fx/sound/InterfaceSounds.h"
#include "engine/data/Registry.h"
#include "engine/ui/Answers.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_SoundSet.h"

REGISTER(InterfaceSounds);

void InterfaceSounds::OnCreate() {
    auto& answers = Statics<Answers>();
    answers.onPress.Register(this, [this] { KV_AudioHelper::Play(press); });
    answers.onRefuse.Register(this, [this] { KV_AudioHelper::Play(refuse); });
    answers.onFlip.Register(this, [this] { KV_AudioHelper::Play(flip); });
}
