// Makes stretches of road out of what a landscape says: ground to draw, and things to put beside it. The same numbers give
// the same stretch, and each is made once.
#pragma once
#include "engine/figure/FigureMesh.h"
#include "engine/view/surroundings/Landscape.h"

struct PlacedProp {
    const Figure* figure;
    int look;
    Matrix place;  // beside the beginning of the stretch
    float size;
    bool isFar;
};

struct RoadGround {
    MeshRange base, details;  // details are painted over the base, across the ends of pieces
};

class RoadArt {
public:
    static constexpr float usualRoad = 13.46f, usualScenery = 40.38f;

    const RoadGround& GetGround(const Landscape&, float length, int variant, bool isCoarse, MeshStore&);
    const std::vector<PlacedProp>& GetScenery(const Landscape&, float length, int variant);
    const std::vector<PlacedProp>& GetHorizon(const Landscape&);

    /// Which variant stands at a place of the road, if nobody says.
    static int VariantAt(float z, float length) { return int((std::uint32_t(std::lround(z / length)) * 2654435769u) >> 16) % 5; }

private:
    struct Key {
        ObjectId landscape;
        int length, variant, kind;
        bool operator==(const Key&) const = default;
    };
    template <class T> struct Made {
        Key key;
        T value;
    };
    std::vector<Made<std::unique_ptr<RoadGround>>> grounds;
    std::vector<Made<std::unique_ptr<std::vector<PlacedProp>>>> sceneries;
};
