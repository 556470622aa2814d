// Knows what rests: whatever looks just as it did in the frame before. As long as all of it stays, and the eye and the light, too, one
// picture of it serves frame after frame.
#pragma once
#include "engine/effect/SoftSpot.h"
#include "engine/view/surroundings/Landscape.h"
#include <string_view>

class Stillness {
public:
    template <class T> static std::size_t Hash(const T& thing) {
        return std::hash<std::string_view>()({reinterpret_cast<const char*>(&thing), sizeof thing});
    }

    void Begin();  // a frame
    /// Whether it was there in the frame before, and just so. Numbers without gaps between them, as all that is given here.
    template <class T> bool Rests(const T& thing) { return RestsAs(Hash(thing)); }
    template <class T> void Note(const T& circumstance) { now.things += Hash(circumstance); }
    void End(const Weather&, const std::vector<Lamp>&);

    bool IsKept() const { return now.IsLike(kept); }  // the last picture still serves
    bool IsSteady() const { return calmFrames > 1; }  // a new one might serve for longer than this frame
    void Keep() { kept = now; }                       // it was made

private:
    struct Moment {
        std::size_t things = 0;
        Weather weather;
        std::vector<Lamp> lamps;
        bool IsLike(const Moment&) const;
    };
    bool RestsAs(std::size_t key);

    std::vector<std::size_t> seen, before;  // by their hashes, in this frame and in the last one
    Moment now, last, kept;
    int calmFrames = 0;
};
