// What begins by itself, perhaps after a video that took its time, finds the player wherever he has gone meanwhile: nobody fights unseen.
#pragma once

/// Closes every page, and each window that doesn't stay open when the hero falls.
void ReturnToBattle();
