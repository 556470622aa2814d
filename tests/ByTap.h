// What a test does in the player's place, without a button to tap: ByTap([&] { panel.Show(building); });
#pragma once
#include "game/ui/windows/LevelBreak.h"

inline void ByTap(const std::function<void()>& does) {
    Object player;
    LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {&player, does});
}
