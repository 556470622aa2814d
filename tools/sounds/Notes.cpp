#include "tools/sounds/Notes.h"
#include <cmath>
#include <sstream>

using Words = std::vector<std::string>;

Dice::Dice(std::string_view seed) {
    for (char c : std::string(seed) + "....") state = (state ^ std::uint8_t(c)) * 16777619u | 1;
}

/// Splits a text such as "D4 - | x..o" into bars and steps: | separates bars, each word is a step, and each sign in "x..o" is
/// one, too.
static std::vector<Words> ReadBars(const std::string& text) {
    std::vector<Words> bars(1);
    std::istringstream words(text);
    for (std::string word; words >> word;)
        if (word == "|") bars.emplace_back();
        else if (word.find_first_not_of("xXo.-") != word.npos) bars.back().push_back(word);
        else for (char sign : word) bars.back().emplace_back(1, sign);
    return bars;
}

/// Removes the letter of a note with its sharps or flats from the word, and returns them as semitones above C.
static int TakePitch(std::string& word) {
    std::size_t place = std::string_view("C.D.EF.G.A.B").find(word[0]);
    if (place == std::string_view::npos || word[0] == '.') throw std::runtime_error("\"" + word + "\" is no note or chord");
    int pitch = int(place);
    for (word.erase(0, 1); word[0] == '#' || word[0] == 'b'; word.erase(0, 1)) pitch += word[0] == '#' ? 1 : -1;
    return pitch;
}

static int KeyOf(std::string note) {
    int pitch = TakePitch(note);
    if (!std::isdigit(std::uint8_t(note[0]))) throw std::runtime_error("a note needs its octave, as in D4");
    return 12 * (note[0] - '0' + 1) + pitch;
}

static const std::vector<int>& TonesOf(const std::string& kindOfChord) {
    static const OrderedMap<std::string, std::vector<int>> kinds{{{"", {0, 4, 7}}, {"m", {0, 3, 7}}, {"sus", {0, 5, 7}}, {"dim", {0, 3, 6}},
        {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}}, {"maj7", {0, 4, 7, 11}}, {"6", {0, 4, 7, 9}}, {"add9", {0, 4, 7, 14}}}};
    return FindOrSay(kinds, kindOfChord, "kind of chord");
}

/// The keys that a word means: "D4" that note, "c" the whole chord, "5" the fifth step above the chord's root, "x" the layer's
/// own pitch.
static std::vector<double> KeysOf(const std::string& word, const Layer& layer, std::string chord) {
    if (std::string_view("xXo").find(word) != std::string_view::npos) return {69 + 12 * std::log2(layer.pitch.At(0) / 440)};
    if (word != "c" && !std::isdigit(std::uint8_t(word[0]))) return {double(KeyOf(word))};

    int lowest = KeyOf(layer.above), root = TakePitch(chord);
    auto& tones = TonesOf(chord);
    auto lift = [&](int pitch) { return lowest + (pitch - lowest % 12 + 24) % 12; };
    if (word == "c") {
        std::vector<double> keys;
        for (int tone : tones) keys.push_back(lift(root + tone));
        return keys;
    }
    int degree = std::stoi(word) - 1;
    std::array steps{0, 2, tones[1], 5, tones[2], tones[1] == 3 ? 8 : 9, 10};
    return {double(lift(root) + steps[std::size_t(degree % 7)] + degree / 7 * 12)};
}

/// Adds the notes of one step. Behind a word, ! means loud, ' soft, and ? that it is only played half of the time. "-" holds the
/// notes before, "." is a rest.
static void AddStep(std::vector<Note>& notes, std::string word, double at, double seconds, const Layer& layer, const std::string& chord, Dice& dice) {
    double force = word == "X" ? 1 : word == "o" ? 0.5 : 0.8;
    bool plays = word != "." && word != "-";
    for (; std::string_view("!'?").find(word.back()) != std::string_view::npos; word.pop_back())
        if (word.back() == '?') plays = dice.Throw() > 0;
        else force = word.back() == '!' ? 1 : 0.5;
    force *= 0.95 + 0.05 * dice.Throw();  // slightly random, as played by hand
    if (plays) for (double key : KeysOf(word, layer, chord)) notes.push_back({at, seconds, key, force});
    if (word == "-") for (Note& note : notes) if (note.at + note.length > at - 0.001) note.length += seconds;
}

static void AddBar(std::vector<Note>& notes, const Words& steps, double at, double seconds, const Layer& layer, const std::string& chord, Dice& dice) {
    for (auto& word : steps) {
        AddStep(notes, word, at, seconds, layer, chord, dice);
        at += seconds;
    }
}

/// Adds the notes of a layer for a whole piece of music. A pattern that is shorter than its section repeats; a section without a
/// pattern is silent. A pattern named "AC" is for the sections A and C.
static void AddMusic(std::vector<Note>& notes, const Layer& layer, const SoundPlan& sound, Dice& dice) {
    double at = 0, barSeconds = 240 / double(sound.tempo);
    for (const Words form = ReadBars(sound.form)[0]; auto& section : form) {
        Words chords = ReadBars(FindOrSay(sound.chords, section, "section"))[0];
        std::vector<Words> bars{{"."}};
        for (auto& [sections, text] : layer.bars.entries) if (sections.find(section) != sections.npos) bars = ReadBars(text);
        for (std::size_t bar = 0; bar < chords.size(); ++bar, at += barSeconds) {
            auto& steps = bars[bar % bars.size()];
            AddBar(notes, steps, at, barSeconds / double(steps.size()), layer, chords[bar], dice);
        }
    }
}

std::vector<Note> NotesOf(const Layer& layer, const SoundPlan& sound, Dice& dice) {
    if (layer.env.size() != 3 && !(layer.env.empty() && layer.wave.empty())) throw std::runtime_error("env needs three numbers: rise, hold, fall");
    std::vector<Note> notes;
    if (!layer.notes.empty()) AddBar(notes, ReadBars(layer.notes)[0], layer.at, layer.step, layer, "C", dice);
    else if (!sound.IsMusic()) AddBar(notes, {"x"}, layer.at, layer.env.empty() ? 0 : layer.env[1], layer, "C", dice);
    if (sound.IsMusic()) AddMusic(notes, layer, sound, dice);
    if (notes.empty()) throw std::runtime_error("a layer plays no note");
    return notes;
}

double SecondsOfMusic(const SoundPlan& sound) {
    if (!sound.IsMusic()) return 0;
    if (sound.tempo <= 0) throw std::runtime_error("music needs a tempo");
    std::size_t bars = 0;
    for (const Words form = ReadBars(sound.form)[0]; auto& section : form) bars += ReadBars(FindOrSay(sound.chords, section, "section"))[0].size();
    return double(bars) * 240 / double(sound.tempo);
}
