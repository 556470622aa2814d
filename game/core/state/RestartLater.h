// Whoever takes something else along, a weapon, a perk or other allies, has the level begin anew with it.
#pragma once

/// The level begins anew as soon as the player is back from the sections; once for all that was changed, and not at all if it does so
/// before.
void RestartLevelLater();
