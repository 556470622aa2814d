// Opens a page of the tab bar and closes it, for tests that aren't about the way there. Both end when nothing moves any more.
#pragma once
#include "engine/object/World.h"
#include "engine/view/camera/CameraBrain.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/LevelBreak.h"
#include "tests/Find.h"
#include "tests/RunUntil.h"
#include <gtest/gtest.h>

/// Whether no loading screen hides a change of scenes, and no camera still glides to its place.
inline bool IsStill() {
    if (LoadingManager::HasInstance() && LoadingManager::Instance()->IsLoading()) return false;
    return std::ranges::none_of(TheWorld().FindAll<CameraBrain>(), &CameraBrain::IsBlending);
}

inline void OpenPage(Application& game, std::string_view page) {
    auto& tab = Find<TabData>(page);
    Object ear;
    bool hasArrived = false;
    tab.OnArrived.Register(&ear, [&] { hasArrived = true; });
    ASSERT_TRUE(RunUntil(game, [&] { tab.RequestOpen(); return tab.IsOpen(); })) << page << " is closed";  // the tab bar may still slide in
    ASSERT_TRUE(RunUntil(game, [&] { return hasArrived && IsStill(); })) << page << " doesn't come, or was open before";
    game.Run(0.1);  // a finger is heard from the next frame on
}

inline void ClosePage(Application& game, std::string_view page) {
    Find<TabData>(page).RequestClose();
    ASSERT_TRUE(RunUntil(game, [] { return !IsHeAt({Place::Section, Place::Camp, Place::Map}) && IsStill(); })) << page << " doesn't close";
}
