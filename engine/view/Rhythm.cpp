#include "engine/view/Rhythm.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>

static double SecondsNow() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

/// Rounds halves down: for a game that wants 60 pictures on a 90 Hz display, 90 are better than 45. The small margin is for
/// displays whose rate isn't exact.
int Rhythm::CountRefreshes(double refreshRate, int wantedPictures) {
    return std::max(1, int(std::lround(refreshRate / wantedPictures - 0.05)));
}

double Rhythm::GetSecondsToWait(double refreshRate, int wantedPictures) {
    if (refreshRate <= 0) return 0.9 / wantedPictures;
    return (CountRefreshes(refreshRate, wantedPictures) - 0.25) / refreshRate;
}

void Rhythm::Wait(double refreshRate, int wantedPictures) const {
    std::this_thread::sleep_for(std::chrono::duration<double>(shownAt + GetSecondsToWait(refreshRate, wantedPictures) - SecondsNow()));
}

void Rhythm::NoteShown() { shownAt = SecondsNow(); }
