// Draws several different things at random, such as the store's daily cards. Several candidates may be the same thing.
#pragma once
#include "engine/system/Random.h"
#include <functional>
#include <optional>
#include <set>
#include <vector>

struct FiniteSelection {
    /// "identity" says which thing a candidate is. Returns nothing if there are fewer different things than "amount". A thing
    /// with more candidates is more likely.
    template <class T, class Identity>
    static std::optional<std::vector<T>> TrySelect(std::vector<T> pool, int amount, Identity identity) {
        std::set<std::decay_t<std::invoke_result_t<Identity, const T&>>> different;
        for (const T& candidate : pool) different.insert(std::invoke(identity, candidate));
        if (amount < 0 || int(different.size()) < amount) return {};
        std::vector<T> selected;
        while (int(selected.size()) < amount) {
            T drawn = pool[Random::Range(0, int(pool.size()))];
            std::erase_if(pool, [&](const T& other) { return std::invoke(identity, other) == std::invoke(identity, drawn); });
            selected.push_back(std::move(drawn));
        }
        return selected;
    }
};
