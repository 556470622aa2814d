#include "game/economy/rewards/Worth.h"
#include "engine/data/Content.h"
#include "engine/object/Math.h"
#include "game/core/RunBoard.h"
#include "game/core/events/SharedCondition.h"
#include "game/economy/Reward.h"

REGISTER(Worth);

/// The worth grows every so many levels, so that an amount on the screen is rarely out of date when the next level is reached.
static constexpr int levelsOfAStep = 10;

double Worth::GetTimes() const {
    int level = TheRun().Level() / levelsOfAStep * levelsOfAStep;
    auto& points = times.entries;
    auto next = std::ranges::find_if(points, [&](auto& point) { return point.first > level; });
    if (next == points.begin()) return next == points.end() ? 1 : next->second;
    auto& [from, before] = *std::prev(next);
    return next == points.end() ? before : before * std::pow(next->second / before, double(level - from) / (next->first - from));
}

/// Rounds to two digits: 1,234 becomes 1,200.
static double InRoundFigures(double amount) {
    double unit = std::pow(10, std::max(0., std::floor(std::log10(amount)) - 1));
    return std::round(amount / unit) * unit;
}

const Worth* Worth::Find(std::string_view kind) { return Statics<Content>().Find<Worth>(kind); }

bool Worth::IsOfUse(Currency currency) {
    auto* worth = Find(EnumName(currency));
    return !worth || !worth->isOfUse || worth->isOfUse->Call();
}

std::pair<Currency, double> Worth::Exchange(Currency currency, double amount) {
    if (IsOfUse(currency)) return {currency, amount};
    auto& worth = *Find(EnumName(currency));
    return {worth.instead, amount * worth.forEach};
}

double Worth::Today(std::string_view kind, double amount) {
    auto* worth = Find(kind);
    double now = worth ? worth->GetTimes() : 1;
    return now == 1 || amount <= 0 ? amount : std::max(1., InRoundFigures(amount * now));
}

double Worth::Today(Currency currency, double amount) { return Today(EnumName(currency), amount); }
int Worth::Cards(int amount) { return Saturate<int>(Today("Cards", amount)); }

/// Supplies and crates keep their number, since there is more in each.
double Worth::Today(const Reward& reward) {
    if (reward.IsExact) return reward.Amount;
    switch (reward.RewardType) {
        case RewardType::Currency: {
            auto [paid, amount] = Exchange(reward.Currency, reward.Amount);
            return Today(paid, amount);
        }
        case RewardType::RandomWeaponsByRarity: case RewardType::RandomPerkByRarity: return Cards(reward.Count());
        default: return reward.Amount;
    }
}

void Worth::FindMistakes(Mistakes& mistakes) const {
    for (auto& [level, factor] : times.entries)
        if (factor <= 0) mistakes.Add("times", fmt::format("rewards of level {} must be worth more than 0", level));
    for (std::size_t i = 1; i < times.entries.size(); ++i)
        if (times.entries[i].first <= times.entries[i - 1].first)
            mistakes.Add("times", fmt::format("level {} must come after the one before it", times.entries[i].first));
}
