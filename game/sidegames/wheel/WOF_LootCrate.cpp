#include "game/sidegames/wheel/WOF_LootCrate.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/sidegames/SidegamesBoard.h"

REGISTER(WOF_LootCrate);

Routine WOF_LootCrate::Open() {
    auto* animator = GetInChildren<Animator>();
    animator->SetTrigger("Feedback");
    co_await RealSeconds{timeToOpen};
    KV_AudioHelper::Play(SFX_OpenLoot);
    animator->SetTrigger("Open");
    co_await RealSeconds{timeToHideLoot};
    TheSidegames().endLootCrate->Raise();
}
