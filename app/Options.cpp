/*
 * Turns the words of the command line into Options, guided by one table of switches that also
 * supplies the help text. Read looks up each word, hands the following one to the switch if it
 * wants a value, and stops at the first mistake. Once all words are read, FindContradiction judges
 * the combination, so the order of the switches doesn't matter. A caller gets either complete
 * options or none, with the reason in `problem`.
 */
#include "app/Options.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/text/Texts.h"
#include <fmt/format.h>
#include <algorithm>
#include <charconv>
#include <cmath>
#include <functional>

namespace {
// An empty `value` marks a switch that stands alone; otherwise it names the value in the help and
// in error messages. `take` stores the value and returns false if it can't be used.
struct Switch {
    const char *name, *value, *about;
    std::function<bool(Options&, const std::string&)> take;
};

// The whole text has to be a number: "12" is read, "12s" and "" are not, nor is one too large for
// T. For a double, "inf" and "nan" pass, so a switch that can't use them tests the result itself.
// A false return may still have changed `number`, as with "12s".
template <class T>
bool ReadNumber(const std::string& text, T& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && !text.empty();
}

// Stores even an empty text before refusing it. That does no harm, as Read gives up its options on
// a refusal.
bool TakeText(const std::string& text, std::string& into) {
    into = text;
    return !text.empty();
}

// Built at the first call and shared by Read and GetHelp, so a new entry is understood and listed
// at once. The help keeps this order. In switches without a value, the assignment of true is also
// the result that reports success.
const std::vector<Switch>& Switches() {
    static const std::vector<Switch> switches = {
        {"--headless", "", "no window, no sound: as fast as the machine allows", [](Options& o, auto&) { return o.headless = true; }},
        {"--seconds", "N", "ends after so much game time (60 when headless)",
         [](Options& o, auto& text) { return ReadNumber(text, o.seconds.emplace()) && std::isfinite(*o.seconds) && *o.seconds >= 0; }},
        {"--seed", "N", "makes chance fall alike each time", [](Options& o, auto& text) { return ReadNumber(text, o.seed); }},
        {"--data", "DIR", "where progress is kept; if not given, in ~/.local/share/ashwalk, or nowhere when no person plays",
         [](Options& o, auto& text) { return TakeText(text, o.data); }},
        {"--away", "HOURS", "so long the player was away since these data were left; below 0 his clock went back",
         [](Options& o, auto& text) { return ReadNumber(text, o.away) && std::abs(o.away) < 1e5; }},
        {"--scene", "NAME", "starts with another scene", [](Options& o, auto& text) { return TakeText(text, o.scene); }},
        {"--levels", "FILE", "plays the levels of a designers' sheet: game/level/sheet/",
         [](Options& o, auto& text) { return TakeText(text, o.levels); }},
        {"--size", "WxH", "of the window; if not given, 720x1280, or less on a small display",
         [](Options& o, auto& text) {
             // "720x1280" is split at the first x into 720 and 1280. "720x1280x2" fails, because
             // "1280x2" isn't a number as a whole, and a side of 0 is refused as well.
             Vector2Int& size = o.size.emplace(0);
             std::size_t by = text.find('x');
             return by != text.npos && ReadNumber(text.substr(0, by), size.x) && ReadNumber(text.substr(by + 1), size.y) && size.x > 0 && size.y > 0;
         }},
        {"--language", "CODE", "en, de, ja ...: in place of the device's", [](Options& o, auto& text) { return TakeText(text, o.language); }},
        {"--screenshot", "FILE", "saves the last frame as a PNG", [](Options& o, auto& text) { return TakeText(text, o.screenshot); }},
        {"--film", "N", "and N before it, a tenth of a second apart: FILE-001.png ...",
         [](Options& o, auto& text) { return ReadNumber(text, o.film) && o.film > 0; }},
        {"--sound", "FILE", "headless: saves as a WAV what a player would hear, and says which sounds begin",
         [](Options& o, auto& text) { return TakeText(text, o.sound); }},
        {"--autoplay", "", "plays by itself, with one finger; fails where a player would be stuck", [](Options& o, auto&) { return o.autoplay = true; }},
        {"--child", "", "a child plays: taps and drags anything, without a thought", [](Options& o, auto&) { return o.child = true; }},
        {"--mischief", "GAMES", "so many short games in which all that can goes wrong: names whatever was paid for nothing, or paid twice",
         [](Options& o, auto& text) { return ReadNumber(text, o.mischief) && o.mischief > 0; }},
        {"--without", "THING", "he leaves one out: health, income, weapons, allies, perks, training, camp",
         [](Options& o, auto& text) { return TakeText(text, o.habits.without) && Contains(Habits::GetThings(), text); }},
        {"--taps", "PACE", "how often he taps in battle: never, usual (three times a second), always",
         [](Options& o, auto& text) { return TakeText(text, o.habits.taps) && Contains(Habits::GetPaces(), text); }},
        {"--press", "PLAN", "taps buttons by name or pixel, as a finger could, or \"Escape\", the back key: \"8 Hero, 10 360:640\"",
         [](Options& o, auto& text) { return TakeText(text, o.press); }},
        {"--command", "PLAN", "for developers: \"6 add_money 1000\"; \"1 help\" lists all", [](Options& o, auto& text) { return TakeText(text, o.command); }},
        {"--developer", "",
         "says what the game does; F3 to F5 raise income, health and attack, F6 kills the hero; ten swipes to and fro open the console",
         [](Options& o, auto&) { return o.developer = true; }},
        {"--summary", "", "says at the end what happened", [](Options& o, auto&) { return o.summary = true; }},
        {"--unseen", "", "and what no player met in that time: screens, templates, weapons, enemies, places, operations",
         [](Options& o, auto&) { return o.summary = o.unseen = true; }},
        {"--diary", "", "says when the player met something new, won, lost and spent", [](Options& o, auto&) { return o.diary = true; }},
        {"--looks", "", "writes down each second what a player could see, hear and keep, as numbers that two games can be compared by",
         [](Options& o, auto&) { return o.looks = true; }},
        {"--misfits", "", "names each text that is cut, shrunk, sticks out or lies over another one, in any language",
         [](Options& o, auto&) { return o.misfits = true; }},
        {"--memory", "", "headless: draws a picture each second, and says every ten minutes of play how much memory the game holds",
         [](Options& o, auto&) { return o.memory = true; }},
        {"--reports", "", "writes what the game reports to collectors into reports.jsonl, beside the progress",
         [](Options& o, auto&) { return o.reports = true; }},
        {"--check-content", "", "names every mistake in the content, and plays nothing; with --unseen also the references that no content sets",
         [](Options& o, auto&) { return o.checkContent = true; }},
        {"--help", "", "this", [](Options& o, auto&) { return o.help = true; }},
    };
    return switches;
}
}  // namespace

// If a switch is given twice, the later value replaces the earlier one.
std::optional<Options> Options::Read(const std::vector<std::string>& words, std::string& problem) {
    Options options;
    for (std::size_t i = 0; i < words.size(); ++i) {
        // Names must match in full, and a value is a word of its own: "--seed 5" is known,
        // "--seed=5" is not.
        auto known = std::ranges::find(Switches(), words[i], &Switch::name);
        if (known == Switches().end()) {
            std::vector<std::string_view> names;
            for (auto& one : Switches()) names.push_back(one.name);
            problem = "there is no switch \"" + words[i] + "\"" + DidYouMean(words[i], names);
            return {};
        }
        // The first character of an empty text is the closing zero, which reads as false.
        bool wantsValue = *known->value;
        // Tested before `++i` below, which would otherwise step past the last word.
        if (wantsValue && i + 1 == words.size()) {
            problem = words[i] + " needs a value: " + known->value;
            return std::nullopt;
        }
        // The next word is taken as it is, even with a dash in front, so that "--away -3" can mean
        // three hours back.
        std::string value = wantsValue ? words[++i] : "";
        if (!known->take(options, value)) {
            problem = "\"" + value + "\" is no " + known->value + " for " + known->name;
            return std::nullopt;
        }
    }
    // Overwrites `problem` in any case, so it is empty after a success, whatever the caller had in
    // it.
    problem = options.FindContradiction();
    return problem.empty() ? std::optional(options) : std::nullopt;
}

// Returns the first clash found, or "" if the options fit together. The tests look at the finished
// options, not at the words.
std::string Options::FindContradiction() const {
    if (!language.empty() && !Contains(Texts::codes, language)) return "there are no texts in \"" + language + "\"";
    // A person's game has a folder by default; scripted and headless ones have none unless --data
    // names it.
    if (reports && data.empty() && !IsPlayer()) return "--reports writes into the data folder: say which one, --data DIR";
    if (mischief && !data.empty()) return "--mischief plays new games, in a folder of its own: leave out --data";
    if (memory && !headless) return "--memory measures a headless game: add --headless";
    // --memory counts as drawn although it is headless, since it draws a picture each second. A
    // --screenshot needs a picture, too.
    bool isDrawn = !headless || memory || !screenshot.empty();
    // So "--headless --sound a.wav" is accepted, but is refused as soon as "--screenshot b.png" is
    // added, or --headless is left out.
    if (!sound.empty() && isDrawn) return "--sound records a headless game, and none that is drawn: leave --screenshot and --memory to another one";
    return "";
}

// Name and value share a column of 20 characters: "--seed N" has 8, and 12 spaces fill it up.
// Longer ones would push their description to the right.
std::string Options::GetHelp() {
    std::string text = "Ashwalk: hold off the dead on an ever longer road.\n\n";
    for (auto& [name, value, about, _] : Switches()) text += fmt::format("  {:<20} {}\n", std::string(name) + " " + value, about);
    return text;
}
