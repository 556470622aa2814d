#include "game/perks/units/ShieldSquadCarrier.h"
#include "engine/data/Template.h"

REGISTER(ShieldSquadCarrier);

void ShieldSquadCarrier::OnWork(float battleSeconds) {
    Patrol(battleSeconds);
    if ((halted += battleSeconds) < rampSeconds) return;
    LetOut();
    End();
}

/// They stay as long as the perk does, counted from its call.
void ShieldSquadCarrier::LetOut() {
    PerkExecutionContext cast = Cast();
    cast.duration = SecondsLeft();
    for (auto& place : places) {
        if (!place) continue;
        Vector3 at = place->GetPosition();
        mercenary->Instantiate(at).Get<PerkRuntime>()->Setup(cast, at);
    }
}
