// Brings the player back to the battle when a fight begins by itself, perhaps after a long video, so that he sees it.
#pragma once

/// Closes every page, and each window that doesn't stay open when the hero falls.
void ReturnToBattle();
