/*
 * Collects frame rates in a ring buffer and writes their mean once more than refreshTime has
 * passed.
 */
#include "game/spare/parts/KV_FPSCounter.h"
#include "engine/data/Registry.h"
#include "engine/text/NumberText.h"
#include "engine/ui/Label.h"
#include <numeric>

REGISTER(KV_FPSCounter);

void KV_FPSCounter::OnFrame() {
    if (sinceShown > refreshTime) {
        float mean = std::accumulate(buffer.begin(), buffer.end(), 0.f) / float(buffer.size());
        if (fpsText) fpsText->SetText(NumberText(double(mean), "0") + " fps");
        sinceShown = 0;
    }
    float delta = Time::Delta();
    if (delta <= 0) return;  // a pause has no frame rate
    sinceShown += delta;
    buffer[next] = 1 / delta;
    // Wraps round to the oldest entry. OnFirstFrame() gives the buffer at least one, so the modulo
    // has no zero divisor.
    next = (next + 1) % buffer.size();
}
