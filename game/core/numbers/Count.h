// A number of things that the player owns, such as cards. It never goes below 0, and stops at an int's maximum instead of
// overflowing: stock += reward. A number that is saved as a plain int is added to by it as well: cards = Count(cards) + found.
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
