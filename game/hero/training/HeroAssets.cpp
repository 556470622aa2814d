/*
 * Picks a skill's icon by its state; neither Locked nor Available means Taked.
 */
#include "game/hero/training/HeroAssets.h"
#include "game/hero/types.h"

REGISTER(HeroAssets);

Ref<Sprite> PassiveSkillIcons::GetStateIcon(SkillState state) const {
    return state == SkillState::Locked ? Locked : state == SkillState::Available ? Unlocked : Taked;
}
