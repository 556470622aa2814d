// Touches for game code that polls them. Whoever acts on one can keep it from the others: the tap that collected a coin
// does not also hit an enemy.
#pragma once
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include <optional>

/// A frame is told by its clock: what is marked used stays so until that clock moves on.
template <double (*Now)()>
class TouchReader {
public:
    static std::vector<Touch> GetTouches();
    struct First {
        Touch touch;
        bool overUI;
    };
    static std::optional<First> GetTouch();
    static bool IsOverUIObject(Vector2 pixel);
    static void MarkUsed();

private:
    struct Mark {
        double lastUsed = -1;
    };
};

using KV_InputHelper = TouchReader<&Time::Scaled>;            // the battle's
using KV_InputHelperUnscaled = TouchReader<&Time::Unscaled>;  // goes on while the game is paused
