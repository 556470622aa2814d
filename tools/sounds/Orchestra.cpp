#include "tools/sounds/Orchestra.h"
#include <algorithm>

namespace {

// The numbers of instruments and drums are the same in every soundfont.
const OrderedMap<std::string, int> instruments{{{"piano", 0}, {"electric piano", 4}, {"glockenspiel", 9}, {"music box", 10}, {"vibraphone", 11},
    {"marimba", 12}, {"tubular bells", 14}, {"accordion", 21}, {"harmonica", 22}, {"nylon guitar", 24}, {"steel guitar", 25}, {"muted guitar", 28},
    {"distorted guitar", 30}, {"acoustic bass", 32}, {"violin", 40}, {"cello", 42}, {"tremolo strings", 44}, {"pizzicato", 45}, {"harp", 46},
    {"timpani", 47}, {"strings", 48}, {"slow strings", 49}, {"choir", 52}, {"trombone", 57}, {"horns", 60}, {"brass", 61}, {"oboe", 68},
    {"bassoon", 70}, {"clarinet", 71}, {"flute", 73}, {"warm pad", 89}, {"banjo", 105}, {"kalimba", 108}, {"woodblock", 115}, {"taiko", 116},
    {"reverse cymbal", 119}, {"gunshot", 127}}};
const OrderedMap<std::string, int> drums{{{"kick", 36}, {"rim", 37}, {"snare", 38}, {"clap", 39}, {"hat", 42}, {"tom", 45}, {"open hat", 46},
    {"crash", 49}, {"high tom", 50}, {"ride", 51}, {"tambourine", 54}, {"cowbell", 56}, {"shaker", 70}}};

struct KeyEvent { std::size_t at; int key, force; };  // force 0 releases the key

std::vector<KeyEvent> EventsOf(const Layer& layer, const std::vector<Note>& notes) {
    std::vector<KeyEvent> events;
    for (const Note& note : notes) {
        int key = layer.drum.empty() ? int(std::lround(note.key)) : FindOrSay(drums, layer.drum, "drum");
        events.push_back({CountSamples(note.at), key, int(note.force * 120)});
        events.push_back({CountSamples(note.at + note.length * 0.98), key, 0});
    }
    std::ranges::stable_sort(events, {}, &KeyEvent::at);
    return events;
}

}  // namespace

std::filesystem::path Orchestra::FindSoundfont() {
    for (const char* known : {"/usr/share/sounds/sf3/MuseScore_General_Lite.sf3", "/usr/share/sounds/sf2/TimGM6mb.sf2", "/usr/share/sounds/sf2/default-GM.sf2",
                              "/usr/share/sounds/sf3/default-GM.sf3"})
        if (std::filesystem::exists(known)) return known;
    return {};
}

Orchestra::Orchestra(const std::filesystem::path& soundfont) {
    for (int level : {FLUID_WARN, FLUID_INFO}) fluid_set_log_function(level, nullptr, nullptr);  // it would complain when a font is removed
    fluid_settings_setnum(settings.get(), "synth.sample-rate", sampleRate);
    fluid_settings_setint(settings.get(), "synth.reverb.active", 0);
    fluid_settings_setint(settings.get(), "synth.chorus.active", 0);
    owner = NewPlayer();
    if (!soundfont.empty()) font = fluid_synth_get_sfont_by_id(owner.get(), fluid_synth_sfload(owner.get(), soundfont.c_str(), 0));
}

/// Plays the notes of a layer. Each call uses a new player, since a used one sounds slightly different; they share the font.
Samples Orchestra::Play(const Layer& layer, const std::vector<Note>& notes, double tune) {
    auto events = EventsOf(layer, notes);
    int bank = layer.drum.empty() ? 0 : 128, number = layer.drum.empty() ? FindOrSay(instruments, layer.play, "instrument") : 16;
    if (!font) return {};
    Player player = NewPlayer();
    fluid_synth_program_select(player.get(), 0, fluid_synth_add_sfont(player.get(), font), bank, number);
    fluid_synth_pitch_bend(player.get(), 0, int(8192 + tune / 2 * 8191));

    constexpr std::size_t block = 64;  // samples: the library only starts notes at multiples of this
    Samples left((events.back().at + CountSamples(4)) / block * block), right = left;
    for (std::size_t at = 0, next = 0; at < left.size(); at += block) {
        for (; next < events.size() && events[next].at < at + block; ++next)
            if (events[next].force) fluid_synth_noteon(player.get(), 0, events[next].key, events[next].force);
            else fluid_synth_noteoff(player.get(), 0, events[next].key);
        fluid_synth_write_float(player.get(), block, left.data(), int(at), 1, right.data(), int(at), 1);
    }
    fluid_synth_remove_sfont(player.get(), font);  // else the player would delete it
    for (std::size_t i = 0; i < left.size(); ++i) {
        left[i] += right[i];
        if (!layer.env.empty()) left[i] *= float(Envelope(double(i) / sampleRate - layer.at, layer.env[0], layer.env[1], layer.env[2]));
    }
    return left;
}
