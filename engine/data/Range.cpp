#include "engine/data/Range.h"
#include <algorithm>
#include <cctype>
#include <string>

static constexpr double noEnd = Range().most;

/// Upper ends are more than anybody can mean.
static constexpr struct {
    std::string_view words;
    Range range;
} kinds[] = {
    {" capacity ", {1, 10'000}},
    {" backlog enemies bosses ", {0, 10'000}},
    {" level levels quest quests difficulty tier slot ", {0, 1'000'000}},
    {" amount count number quantity uses cards columns rows lines goal max maximum most required bytes experience ", {0, 1'000'000'000}},
    {" seconds second minutes hours hour days time timer duration delay cooldown timeout wait after countdown ", {0, 1'000'000'000}},
    {" price cost coast award reward speed between pulls chance probability percent share weight multiplier coefficient requirement ingots coupons ", {0, noEnd}},
    {" size radius width thickness length range farthest widest gap outline scale glow bright ", {0, noEnd}},
    {" volume alpha ", {0, 1}},
    {" health damage strength intensity frequency reach pace stride spread jitter drag view rate ", {0, noEnd}},
    {" every interval life tempo fps resolution ", {0.001, noEnd}},
    {" pos position offset x y z index ", {}},
};

Range FindRange(std::string_view name) {
    for (std::size_t end = name.size(); end > 0;) {
        std::size_t begin = end - 1;
        while (begin > 0 && !std::isupper(static_cast<unsigned char>(name[begin]))) --begin;
        std::string word = " " + std::string(name.substr(begin, end - begin)) + " ";
        word[1] = char(std::tolower(static_cast<unsigned char>(word[1])));
        for (auto& [words, range] : kinds) if (words.find(word) != words.npos) return range;
        end = begin;
    }
    return {};
}
