// Types of the shared variables and events that say who the hero is and what he carries. The assets are on TheHero().
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/hero/types.h"

class HeroData;
class WeaponData;

using HeroDataVariable = SharedVariable<Ref<HeroData>>;
using HeroDataValueList = SharedVariable<std::vector<Ref<HeroData>>>;
using WeaponDataVariable = SharedVariable<Ref<WeaponData>>;
using WeaponDataEvent = SharedEvent<Ref<WeaponData>>;
using WeaponSetEvent = SharedEvent<WeaponSet>;
