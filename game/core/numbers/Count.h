// How many there are of something that rewards fill. It never goes below none, and stays at the most an int can hold instead of
// overflowing: stock += reward. What is saved as a plain int adds by it, too: cards = Count(cards) + found.
#pragma once
#include <algorithm>
#include <limits>

class Count {
public:
    constexpr Count(int amount = 0) : amount(std::max(0, amount)) {}
    constexpr operator int() const { return amount; }

    constexpr Count operator+(int more) const { return int(std::clamp<long long>((long long)amount + more, 0, std::numeric_limits<int>::max())); }
    constexpr Count& operator+=(int more) { return *this = *this + more; }

private:
    int amount;
};
