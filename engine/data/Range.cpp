/*
 * Guesses the limits of a number from the words in its field's name. The table of words is split
 * into a map on the first lookup and only read after that. A lookup cuts the name at its capitals,
 * tries the pieces from last to first, and gives an unlimited range if none is known.
 */
#include "engine/data/Range.h"
#include "engine/text/Ascii.h"
#include <sstream>
#include <string>
#include <unordered_map>

static constexpr double noEnd = Range().most;

/// The range for each word of a field's name. Upper limits are far above all sensible values, and only catch slips.
static constexpr struct {
    std::string_view words;
    Range range;
} kinds[] = {
    {"capacity", {1, 10'000}},
    {"backlog enemies bosses", {0, 10'000}},
    {"level quest difficulty tier slot", {0, 1'000'000}},
    {"amount count counter number quantity uses card column row line goal max maximum most required bytes experience", {0, 1'000'000'000}},
    {"second minute hour day time timer delay cooldown timeout wait after countdown", {0, 1'000'000'000}},
    {"duration multiplier dampener", {0.001, noEnd}},
    {"chance share", {0, 1}},
    {"probability percent", {0, 100}},
    {"base price cost coast award reward speed between pulls weight coefficient requirement ingot coupon helper blend", {0, noEnd}},
    {"size radius width thickness length range farthest widest gap outline scale glow bright", {0, noEnd}},
    {"volume alpha", {0, 1}},
    {"health damage attack strength intensity frequency reach pace stride spread jitter drag view rate", {0, noEnd}},
    {"every interval life tempo fps resolution", {0.001, noEnd}},
    {"pos position offset x y z index", {}},
};

static std::unordered_map<std::string, Range> ListWords() {
    std::unordered_map<std::string, Range> ranges;
    for (auto& [words, range] : kinds) {
        std::istringstream all{std::string(words)};
        // A word that stands in two rows keeps the range of the upper one, since try_emplace
        // doesn't overwrite.
        for (std::string word; all >> word;) ranges.try_emplace(word, range);
    }
    return ranges;
}

Range FindRange(std::string_view name) {
    static const auto ranges = ListWords();
    for (std::size_t end = name.size(); end > 0;) {
        // For "everyMeters" the first piece is "Meters": neither "meters" nor "meter" is known, so
        // `end` moves to 5 and "every" gives at least 0.001. "fadeSeconds" is settled by its last
        // piece, as "second".
        std::size_t begin = end - 1;
        while (begin > 0 && !Ascii::IsUpper(name[begin])) --begin;
        std::string word(name.substr(begin, end - begin));
        word[0] = Ascii::ToLower(word[0]);
        for (; !word.empty(); word.pop_back()) {  // a plural has the range of its singular: "costs", "cost"
            if (auto found = ranges.find(word); found != ranges.end()) return found->second;
            if (word.back() != 's') break;
        }
        end = begin;
    }
    return {};
}
