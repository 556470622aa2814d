/*
 * Speeds the land up while the run is playing and slows it down otherwise, then places the
 * stretches anew from the total distance travelled.
 */
#include "game/sidegames/train/TD_EnvironmentScroller.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"

REGISTER(TD_EnvironmentScroller);

void TD_EnvironmentScroller::OnFrame() {
    float seconds = Time::UnscaledDelta(), change = speed * seconds / accelerationTime;
    // With the default values the speed changes by 10/3 a second, so it takes 3 seconds to reach
    // 10 or to return to 0.
    currentEnvironmentSpeed = std::clamp(currentEnvironmentSpeed + (run->IsPlaying() ? change : -change), 0.f, speed);
    travelled += currentEnvironmentSpeed * seconds;
    if (currentEnvironmentSpeed > 0) Place();
}

void TD_EnvironmentScroller::Place() {
    auto stretches = GetObject().GetChildren();
    // After this distance the pattern repeats. Four stretches make 161.52; at 50 travelled the
    // last one would be at 171.14, so it wraps to 9.62 and stands at z = -70.38.
    float all = length * float(stretches.size());
    for (std::size_t i = 0; i < stretches.size(); ++i)
        stretches[i]->SetLocalPosition({0, 0, startPositionZ + std::fmod(length * float(i) + travelled, all)});
}
