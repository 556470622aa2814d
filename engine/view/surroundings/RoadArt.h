// Makes stretches of road as a Landscape describes them: the mesh of the ground, and the props beside it. The same arguments
// always give the same stretch, and each is made only once.
#pragma once
#include "engine/figure/FigureMesh.h"
#include "engine/view/surroundings/Landscape.h"

struct PlacedProp {
    const Figure* figure;
    int look;
    Matrix place;  // relative to the beginning of the stretch
    float size;
    bool isFar;
};

struct RoadGround {
    MeshRange base, details;  // details are painted over the base, and may reach beyond the end of a piece
};

class RoadArt {
public:
    static constexpr float usualRoad = 13.46f, usualScenery = 40.38f;

    const RoadGround& GetGround(const Landscape&, float length, int variant, bool isCoarse, MeshStore&);
    const std::vector<PlacedProp>& GetScenery(const Landscape&, float length, int variant);
    const std::vector<PlacedProp>& GetHorizon(const Landscape&);

    /// The variant at a place of the road, unless a RoadPiece names one.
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
