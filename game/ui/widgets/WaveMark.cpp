#include "game/ui/widgets/WaveMark.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"

REGISTER(WaveMark);

static void Press(SceneObject& mark, float from, float seconds, Ease ease) {
    Tween::KillAll(&mark);
    Tween::Scale(mark, 1, seconds, Clock::Scaled).SetFrom(Vector3(from)).SetEase(ease);
}

void WaveMark::Show(int wavesAhead) {
    if (wavesAhead < 0 && now->IsActiveSelf()) {
        Press(*done, 1.8f, 0.2f, Ease::InQuad);
        KV_AudioHelper::Play(stamp);
    }
    if (wavesAhead == 0 && !now->IsActiveSelf()) Press(*now, 0.4f, 0.45f, Ease::OutBack);
    ahead->SetActive(wavesAhead > 0);
    now->SetActive(wavesAhead == 0);
    done->SetActive(wavesAhead < 0);
}
