// The allies that the player has just got, in the order in which they came: for UIAlliesRecruit, the window that shows them.
#pragma once
#include "engine/shared/SharedEvent.h"

class AllyData;

struct DropAllies {
    std::vector<Ref<AllyData>> Allies;
    FIELDS(DropAllies, NoBase, Allies)
};
using DropAlliesEvent = SharedEvent<DropAllies>;
