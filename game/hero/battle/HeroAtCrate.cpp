#include "game/hero/battle/HeroAtCrate.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/time/Tween.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/economy/crates/Crate.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/BattleBoard.h"

REGISTER(HeroAtCrate);

void HeroAtCrate::OnFirstFrame() { TheBattle().onEndCrate->Register(this, &HeroAtCrate::OnEndCrate); }

bool HeroAtCrate::IsThere() const {
    auto object = TheBattle().crateOnRoad->GetValue();
    auto* crate = object ? object->Get<Crate>() : nullptr;
    return crate && crate->Spawned() && !crate->Collected() && glm::distance(GetObject().GetPosition(), object->GetPosition()) <= 1.3f;
}

void HeroAtCrate::Open() {
    player->GetHero()->HideWeapon();
    if (Animator* animator = player->GetHero()->GetAnimator()) {
        animator->SetController(baseCharacterController);
        animator->SetTrigger("Chest");
    }
    KV_AudioHelper::Play(kickSound);
    TheBattle().openCrate->Raise();
}

void HeroAtCrate::OnEndCrate() {
    After(this, 0.5f, Clock::Real, [this] {
        if (player->CurrentState() == PlayerState::Crate) player->LeaveCrate();  // else he fell, or another level has begun
    });
}
