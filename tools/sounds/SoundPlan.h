// The format of the files in content/look/sounds, in which designers describe sounds and music. Fields that aren't given have the
// values that stand here.
#pragma once
#include "engine/data/Registry.h"

/// A value that can change over a sound, with points spread evenly over its time: 440 stays, [900, 200] falls, [90, 140, 70]
/// rises and falls.
struct Glide {
    std::vector<float> points;

    explicit operator bool() const { return !points.empty(); }
    double At(double progress) const;
};
template <> struct ValueIo<Glide> {
    static void Read(Glide&, const JsonValue&, Reader&);
    static void Write(const Glide&, JsonWriter& to, const Names&) { to.Null(); }
};

/// One voice of a sound: a source (wave, play or drum), its notes, and what shapes it.
struct Layer {
    std::string wave;                // sine, triangle, saw, noise, or dust: single clicks, `pitch` of them a second
    std::string play, drum;          // in place of a wave: an instrument or a drum of the soundfont
    Glide pitch{{262}};              // hertz; with notes only its relative change counts
    std::string notes;               // one word for each step
    OrderedMap<std::string, std::string> bars;  // music: the notes for each section
    std::string above = "C4";        // music: chords and degrees lie in the octave above this note
    float step = 0.1f, at = 0;       // seconds
    std::vector<float> env;          // seconds to rise, hold and fall; a note of a wave holds for its own length
    std::vector<float> fm;           // frequency modulation, for bells and blades: ratio and depth of a second sine
    std::vector<float> flutter;      // an uneven tremble, for throats and flames: hertz, and depth from 0 to 1
    float rough = 0;                 // how far the pitch wanders at random, as a share of it
    std::vector<Glide> vowel;        // resonances of a throat, strongest first
    Glide band, low, high;           // filters in hertz: keep what is around, below, above
    float ring = 0.7f, drive = 0;    // resonance of these three; distortion, 0 to 10
    float db = 0, pan = 0, wide = 0; // level; -1 left to 1 right; cents between a left and a right copy
    int since = 1;                   // music: the take in which it joins the others

    FIELDS(Layer, NoBase, wave, play, drum, pitch, notes, bars, above, step, at, env, fm, flutter, rough, vowel, band, low,
           high, ring, drive, db, pan, wide, since)
};

struct SoundPlan {
    std::string group;
    int takes = 3;                   // the game plays a random one each time; music goes from the first to the last as a fight gets harder
    float vary = 0.4f;               // semitones by which takes differ, 2 at most
    float loop = 0;                  // seconds; music loops after its last bar
    std::vector<float> room;         // the echo: its seconds, and its share of the sound
    float tempo = 0;                 // music: beats a minute, four a bar
    OrderedMap<std::string, std::string> chords;  // music: for each section, one chord a bar
    std::string form;                // music: the order of the sections
    std::vector<Layer> layers;

    bool IsMusic() const { return !form.empty(); }
    FIELDS(SoundPlan, NoBase, group, takes, vary, loop, room, tempo, chords, form, layers)
};

/// All sounds of a group are made equally loud, so that designers needn't set levels by hand.
struct LoudnessGroup {
    float loudness = -20, peak = -2;  // decibels below full scale
    FIELDS(LoudnessGroup, NoBase, loudness, peak)
};

struct SoundFile {
    OrderedMap<std::string, LoudnessGroup> groups;  // files can use the groups of all others
    OrderedMap<std::string, SoundPlan> sounds;
    FIELDS(SoundFile, NoBase, groups, sounds)
};

/// Finds an entry by its name; throws with a suggestion if there is none.
template <class T>
const T& FindOrSay(const OrderedMap<std::string, T>& among, const std::string& name, std::string_view what) {
    if (const T* found = among.Find(name)) return *found;
    std::vector<std::string> known;
    for (auto& [one, _] : among.entries) known.push_back(one);
    throw std::runtime_error("there is no " + std::string(what) + " \"" + name + "\"" + DidYouMean(name, known));
}
