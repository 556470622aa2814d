// Does something in a test as if the player had tapped for it, so that windows may open: ByTap([&] { panel.Show(building); });
#pragma once
#include "game/ui/windows/LevelBreak.h"

inline void ByTap(const std::function<void()>& does) {
    Object player;
    LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {&player, does});
}
