// A list of the components of one kind that take part in a pass of the frame. Components may enter, leave and be destroyed
// while Each() runs; those that enter meanwhile are first called by the next Each().
#pragma once
#include "engine/object/Ref.h"
#include <algorithm>
#include <span>
#include <vector>

template <class T>
class Roster {
public:
    void Enter(T& one) { all.push_back(&one); }
    void Leave(T& one) {
        auto place = std::ranges::find(all, &one);
        if (place == all.end()) return;
        if (walks) {
            *place = nullptr;
            hasGaps = true;
        } else {
            all.erase(place);
        }
    }

    template <class Act>
    void Each(Act act) {
        ++walks;
        for (std::size_t i = 0, count = all.size(); i < count; ++i)
            if (T* one = all[i]; one && Lives::IsAlive(one->id)) act(*one);
        if (--walks == 0 && hasGaps) {
            std::erase(all, nullptr);
            hasGaps = false;
        }
    }
    /// All components, for a pass in which none enters or leaves.
    std::span<T* const> GetAll() const { return all; }

private:
    std::vector<T*> all;
    int walks = 0;
    bool hasGaps = false;
};
