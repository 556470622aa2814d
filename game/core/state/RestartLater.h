// Restarts the level after the player has changed his weapon, perks or allies, so that he fights it with the new ones.
#pragma once

/// Restarts the level when the player closes the sections: once for all changes, and not at all if it restarts before that.
void RestartLevelLater();
