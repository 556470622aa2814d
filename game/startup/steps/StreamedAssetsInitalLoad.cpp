/*
 * Loads the labels strictly in turn: environments, camp, audio, then sprites. The flag is set
 * after the last, even if loads failed, because the wait asks only IsDone().
 */
#include "game/startup/steps/StreamedAssetsInitalLoad.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Streaming.h"
#include "engine/ui/Sprite.h"

REGISTER(StreamedAssetsInitalLoad);

template <class T>
static Routine LoadWholeLabel(std::string label) {
    // An unused label is skipped without spending a frame.
    if (label.empty()) co_return;
    auto load = Streaming::LoadLabel<T>(label);
    while (!load.IsDone()) co_await NextFrame{};
}

Routine StreamedAssetsInitalLoad::Load() {
    for (std::size_t i = 0; i < environments.size(); ++i) co_await LoadWholeLabel<Template>(environments[i]);
    co_await LoadWholeLabel<Template>(survivorCamp);
    co_await LoadWholeLabel<AudioClip>(audios);
    co_await LoadWholeLabel<Sprite>(ui);
    SetIfSet(boolVariableInstancer, true);
}
