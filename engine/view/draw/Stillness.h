// Finds out what stands still, so that WorldRenderer can draw it once and copy that picture in each frame: everything that looks
// just as in the frame before. The picture serves as long as all of that, the camera and the light stay the same.
#pragma once
#include "engine/effect/SoftSpot.h"
#include "engine/view/surroundings/Landscape.h"
#include <string_view>

class Stillness {
public:
    template <class T> static std::size_t Hash(const T& thing) {
        return std::hash<std::string_view>()({reinterpret_cast<const char*>(&thing), sizeof thing});
    }

    void Begin();  // to be called at the beginning of a frame
    /// Whether the same thing was drawn in the frame before. Things are compared by their bytes, so they must not contain
    /// padding.
    template <class T> bool Rests(const T& thing) { return RestsAs(Hash(thing)); }
    template <class T> void Note(const T& circumstance) { now.things += Hash(circumstance); }
    void End(const Weather&, const std::vector<Lamp>&);

    bool IsKept() const { return now.IsLike(kept); }  // the kept picture is still right
    bool IsSteady() const { return calmFrames > 1; }  // nothing has changed for a few frames: a new picture is worth making
    void Keep() { kept = now; }                       // to be called when a new picture was made

private:
    struct Moment {
        std::size_t things = 0;
        Weather weather;
        std::vector<Lamp> lamps;
        bool IsLike(const Moment&) const;
    };
    bool RestsAs(std::size_t key);

    std::vector<std::size_t> seen, before;  // hashes of the things in this frame and in the last one
    Moment now, last, kept;
    int calmFrames = 0;
};
