#include "game/level/hud/DangerEdges.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "engine/ui/Element.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"

REGISTER(DangerEdges);

void DangerEdges::OnFrame() {
    float share = TheBattle().heroHealthShare->GetValue(), lost = std::exchange(lastShare, share) - share, seconds = Time::Delta();
    float wanted = share < below ? 1 - 0.5f * share / below : 0;
    glow = std::clamp(glow + 2 * std::max(lost, 0.f) + std::clamp(wanted - glow, -2 * seconds, 4 * seconds), 0.f, 1.f);
    if (!TheRun().IsPlaying() || share <= 0) glow = 0;  // at once, because his fall is shown in slow motion
    fear = glow > 0 ? std::clamp(fear + (share < below ? seconds : -seconds) / secondsToHear, 0.f, 1.f) : 0;
    const float before = std::exchange(beat, glow > 0 ? std::fmod(beat + seconds * (0.6f + glow), 1.f) : 0);
    if (beat < before && glow > 0 && share < below) KV_AudioHelper::Play(heartbeat).SetVolume(fear);
    edges->SetAlpha(glow * (1 - 0.6f * beat));
}
