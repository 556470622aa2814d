// States and kinds of the wheel of fortune, the slot machine and the train defence.
#pragma once
#include "engine/data/Fields.h"

enum class WOF_RewardRarity { Common, Uncommon, Rare, Epic, Legendary };
NAMES(WOF_RewardRarity, Common, Uncommon, Rare, Epic, Legendary)

/// These are flags, since an event may run on several days.
enum class DaysOfWeekFlags {
    None = 0, Sunday = 1, Monday = 2, Tuesday = 4, Wednesday = 8, Thursday = 16, Friday = 32, Saturday = 64
};
NAMES(DaysOfWeekFlags, None, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday)

enum class TD_State { Loading, Playing, Paused, GameOver };
NAMES(TD_State, Loading, Playing, Paused, GameOver)

enum class TD_TurretState { Idle, Shooting };
NAMES(TD_TurretState, Idle, Shooting)
