// Nobody great falls in a blink: however hard he is hit, what is left of him runs out no faster than this. Whoever plays sees it
// coming, and has the time to do something.
#pragma once
#include <algorithm>

class SlowFall {
public:
    void Begin() { left = 1; }
    /// His health is a share of the whole, as what is left of him. True once both are gone.
    bool Advance(float health, float seconds, float secondsFromFull) {
        left = std::max(health, secondsFromFull > 0 ? left - seconds / secondsFromFull : 0);
        return left <= 0;
    }
    float Left() const { return left; }

private:
    float left = 1;
};
