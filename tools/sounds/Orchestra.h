// Plays notes on the instruments and drums of a soundfont.
#pragma once
#include "tools/sounds/Synthesiser.h"
#include <filesystem>
#include <fluidsynth.h>

class Orchestra {
public:
    static std::filesystem::path FindSoundfont();  // the best one that is installed; empty if there is none

    explicit Orchestra(const std::filesystem::path& soundfont);  // with an empty path it plays silence
    bool IsThere() const { return font; }
    Samples Play(const Layer&, const std::vector<Note>&, double tuneSemitones);

private:
    using Player = std::shared_ptr<fluid_synth_t>;
    Player NewPlayer() const { return {new_fluid_synth(settings.get()), delete_fluid_synth}; }

    std::shared_ptr<fluid_settings_t> settings{new_fluid_settings(), delete_fluid_settings};
    Player owner;
    fluid_sfont_t* font = nullptr;
};
