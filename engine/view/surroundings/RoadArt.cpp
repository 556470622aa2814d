/*
 * Turns a Landscape into ground meshes and lists of placed props for one stretch of road.
 * GroundPainter appends the ground to a shared MeshStore and hands back only ranges into it, while
 * PlaceGroup rolls the props of one scenery group. Both draw from a RoadDice seeded by the
 * variant, so the number and order of draws decide how a stretch looks. RoadArt keeps each result
 * under a key and searches there before making anything.
 */
#include "engine/view/surroundings/RoadArt.h"
#include "engine/figure/FigureLibrary.h"
#include <glm/gtc/matrix_transform.hpp>
#include <random>

namespace {
/// Random numbers that are the same on every machine, which the standard distributions do not promise.
struct RoadDice {
    // Every draw moves this engine on, so adding, removing or reordering a draw changes everything
    // rolled after it.
    std::mt19937 engine;
    // The shift leaves 24 random bits, which a float holds exactly, and 16777216 is 2 to the power
    // of 24. The fraction therefore runs from 0 to just below 1. Between(2, 4) with half of that
    // range drawn gives 3.
    float Between(float low, float high) { return low + (high - low) * float(engine() >> 8) / 16777216.f; }
    float In(Vector2 range) { return Between(range.x, range.y); }
};

// Paints one stretch into the store. Base and details are separate ranges, each with its own first
// vertex, so every Begin needs its End before the next range starts.
class GroundPainter {
public:
    GroundPainter(const Landscape& land, float length, int variant, MeshStore& store)
        : land(land), length(length), dice{std::mt19937(std::uint32_t(variant) * 977 + 7)}, store(store) {}

    // Bands follow each other outwards from the middle of the road: each starts where the last one
    // ended and knows its height, so their order in the landscape matters. The coarse version
    // leaves out patches and trails but keeps the marks.
    RoadGround Paint(bool isCoarse) {
        RoadGround ground;
        Begin(ground.base);
        float from = 0, height = 0;
        for (const GroundBand& band : land.ground) {
            AddBand(band, from, height, isCoarse);
            from = band.to;
            height = band.height;
        }
        End(ground.base);
        Begin(ground.details);
        if (!isCoarse)
            for (const GroundPatches& patches : land.patches) AddPatches(patches);
        if (!isCoarse)
            for (const GroundTrail& trail : land.trails) AddTrail(trail);
        for (const GroundMarks& marks : land.marks) AddMarks(marks);
        End(ground.details);
        return ground;
    }

private:
    // Indices count from the range's first vertex, not from the start of the store, so first must
    // be set before anything is added.
    void Begin(MeshRange& range) { range = {int(store.indices.size()), 0, int(store.vertices.size())}; first = range.firstVertex; }
    void End(MeshRange& range) { range.indexCount = int(store.indices.size()) - range.firstIndex; }

    void AddBand(const GroundBand& band, float from, float before, bool isCoarse) {
        // Rounds to the nearest number of cells, but keeps at least one. A band 5 wide with cells
        // of 2 gives int(3.0), so 3 columns; coarse cells are at least 6 wide, which leaves 1.
        int columns = std::max(1, int((band.to - from) / (isCoarse ? std::max(band.cell, 6.f) : band.cell) + 0.5f));
        // A length of 13.46 gives 6 rows, or 2 when coarse.
        int rows = std::max(1, int(length / (isCoarse ? 6.7f : 1.95f)));  // small enough for lamps, whose light is computed at the corners
        for (int row = 0; row < rows; ++row) {
            float z = length * float(row) / float(rows), to = length * float(row + 1) / float(rows);
            // The band is mirrored on both sides of x = 0, but each side rolls its own tones.
            for (float side : {-1.f, 1.f}) {
                auto add = [&](float x, float y, float toX, float toY, float tone) {
                    AddFlat({{side * x, y, z}, {side * toX, toY, z}, {side * toX, toY, to}, {side * x, y, to}}, band.color, tone);
                };
                // Where the height changes, an upright face closes the step between the two bands,
                // darker than the ground. The first band is compared with height 0.
                if (before != band.height) add(from, before, from, band.height, 0.8f);
                for (int column = 0; column < columns; ++column) {
                    float width = (band.to - from) / float(columns), x = from + width * float(column);
                    add(x, band.height, x + width, band.height, dice.Between(1 - band.rough, 1 + band.rough));
                }
            }
        }
    }

    void AddPatches(const GroundPatches& patches) {
        // The fraction left over becomes a chance. With 2.7 patches expected, the first two always
        // appear, since a roll below 1 can't exceed 2.7 or 1.7, and the third appears in about 70
        // of 100 cases.
        float count = length / patches.every;
        for (int i = 0; float(i) < count; ++i) {
            if (dice.Between(0, 1) > count - float(i)) continue;
            Vector3 centre{dice.In(patches.x), 0, 0};
            centre.z = dice.Between(0, length);
            Matrix turn = PlaceOf(centre, {0, dice.Between(0, 360), 0});
            float size = dice.In(patches.size);
            std::vector<Vector3> outline;
            // The step is a seventh of a full turn, so the outline has seven corners. The limit
            // lies just below the full turn, which keeps rounding from adding an eighth on top of
            // the first.
            for (float angle = 0; angle < 6.2f; angle += 0.8976f) {
                float reach = size * dice.Between(0.6f, 1);
                outline.push_back(turn * Vector4(std::cos(angle) * reach * patches.stretch, 0, std::sin(angle) * reach, 1));
            }
            AddFlat(outline, patches.color, dice.Between(0.96f, 1.04f));
        }
    }

    /// Paints a trodden path, whose width varies at random from point to point.
    void AddTrail(const GroundTrail& trail) {
        std::vector<Vector2> before;
        for (std::size_t i = 0; i < trail.points.size(); ++i) {
            // The direction at a point runs from its neighbour before to its neighbour after, so
            // bends are cut evenly. At the ends the point itself stands in for the missing
            // neighbour.
            Vector2 way = trail.points[std::min(i + 1, trail.points.size() - 1)] - trail.points[i > 0 ? i - 1 : 0];
            // Normalizing a zero vector would give no usable direction, as with a single point or
            // neighbours that coincide, so the path then lies across x.
            Vector2 across = glm::length(way) > 0 ? glm::normalize(Vector2(way.y, -way.x)) : Vector2(1, 0);
            // Each call rolls anew, so the two edges differ. A path of width 1 becomes between
            // 0.84 and 1.2 wide.
            auto toSide = [&] { return across * (trail.width * dice.Between(0.42f, 0.6f)); };
            Vector2 left = trail.points[i] - toSide(), right = trail.points[i] + toSide();
            auto onGround = [](Vector2 at) { return Vector3(at.x, 0, at.y); };
            // Each piece reuses the edge points of the one before, so there are no gaps. The first
            // point only sets the edge.
            if (!before.empty()) AddFlat({onGround(before[0]), onGround(left), onGround(right), onGround(before[1])}, trail.color, 1);
            before = {left, right};
        }
    }

    void AddMarks(const GroundMarks& marks) {
        // The marks are spread over the whole length instead of keeping exactly to marks.every.
        // For 13.46 with one every 3, that makes 4 marks, each 3.365 from the next.
        int count = std::max(1, int(length / marks.every + 0.5f));
        float left = marks.x - marks.width / 2, right = left + marks.width;
        for (int i = 0; i < count; ++i) {
            float z = length * float(i) / float(count), to = z + marks.length;
            AddFlat({{left, 0, z}, {right, 0, z + 0.05f}, {right, 0, to}, {left, 0, to - 0.08f}}, marks.color, 1);
        }
    }

    // Adds an outline as a fan of triangles around its first corner, so n corners give n - 2
    // triangles: a quad 2, a patch of seven corners 5. The outline must be convex or at least
    // visible from that corner. Indices have 16 bits, so a range can address no more than 65536
    // vertices.
    void AddFlat(const std::vector<Vector3>& outline, const Color& color, float tone) {
        int start = int(store.vertices.size()) - first;
        // Clamped before the conversion, since a tone above 1 could lift a bright channel beyond
        // what a byte holds.
        glm::u8vec3 paint(glm::clamp(Vector3(color.r, color.g, color.b) * tone, 0.f, 1.f) * 255.f);
        for (Vector3 point : outline) store.vertices.push_back({point, {0, 1, 0}, {paint.r, paint.g, paint.b}, 0, 0, 255, {}});
        for (int corner = 1; corner + 1 < int(outline.size()); ++corner)
            for (int index : {0, corner, corner + 1}) store.indices.push_back(std::uint16_t(start + index));
    }

    const Landscape& land;
    float length;
    RoadDice dice;
    MeshStore& store;
    int first = 0;
};

/// Places the props of a group along a stretch of road. Large ones stand at the same places in every variant, so that nobody
/// notices when a far stretch changes its variant.
void PlaceGroup(const SceneryGroup& group, std::size_t number, float length, int variant, std::vector<PlacedProp>& props) {
    const Figure* figure = Figures().Find(group.prop.text);
    if (!figure) return;
    // The group's number keeps groups from rolling alike. Figures wider than 1.6 leave the variant
    // out of the seed.
    RoadDice dice{std::mt19937(std::uint32_t(number) * 31 + (figure->width > 1.6f ? 0 : std::uint32_t(variant) * 613))};
    // The number of props expected on each side; the lower limit prevents a division by zero.
    float share = length / std::max(group.every, 0.1f);
    int count = std::max(1, int(share + 0.5f));
    for (int i = 0; i < count; ++i)
        for (int side : group.sides) {
            // A stretch shorter than the spacing still tries one prop, with a smaller chance: 10
            // metres at one every 40 multiply the chance by about 0.25. The result is only used at
            // the end, so a missing prop makes the same draws as a present one and doesn't shift
            // those that follow.
            bool isThere = dice.Between(0, 1) < group.chance * std::min(share * 1.001f, 1.f);
            // Sparse props may stand anywhere in the stretch; others start from even distances.
            // Jitter is added to both.
            float along = (share < 0.5f ? dice.Between(0, length) : length * float(i) / float(count)) + dice.Between(-group.jitter, group.jitter);
            Vector3 at{float(side) * dice.In(group.x), 0, group.start + along};
            float turn = float(side) * group.turn + dice.Between(-group.spin, group.spin), size = dice.In(group.size);
            // A negative look means a random one, held to the figure's last look.
            int look = group.look >= 0 ? group.look : std::min(int(dice.Between(0, float(figure->looks))), figure->looks - 1);
            if (isThere) props.push_back({figure, look, glm::scale(PlaceOf(at, {0, turn, 0}), Vector3(size)), size, group.isFar});
        }
}
}  // namespace

// The key holds the length in whole centimetres, so 13.46 becomes 1346. The store is not part of
// the key: a known ground refers to the store it was first painted into, so callers must keep
// passing the same one.
const RoadGround& RoadArt::GetGround(const Landscape& land, float length, int variant, bool isCoarse, MeshStore& store) {
    Key key{land.id, int(length * 100 + 0.5f), variant, isCoarse};
    for (auto& [known, ground] : grounds)
        if (known == key) return *ground;
    // The ground lives behind a pointer, so references already returned stay valid when the vector
    // grows.
    return *grounds.emplace_back(key, std::make_unique<RoadGround>(GroundPainter(land, length, variant, store).Paint(isCoarse))).value;
}

const std::vector<PlacedProp>& RoadArt::GetScenery(const Landscape& land, float length, int variant) {
    Key key{land.id, int(length * 100 + 0.5f), variant, 0};
    for (auto& [known, scenery] : sceneries)
        if (known == key) return *scenery;
    auto props = std::make_unique<std::vector<PlacedProp>>();
    // Passes the index among all groups, far ones included, since it is part of the seed.
    // Reordering a landscape's scenery therefore rolls its props anew.
    for (std::size_t i = 0; i < land.scenery.size(); ++i)
        if (!land.scenery[i].isFar) PlaceGroup(land.scenery[i], i, length, variant, *props);
    return *sceneries.emplace_back(key, std::move(props)).value;
}

// There is one horizon for each landscape, whatever the variant. Its key ends in 1, so it can't be
// mistaken for scenery, which shares the same list.
const std::vector<PlacedProp>& RoadArt::GetHorizon(const Landscape& land) {
    Key key{land.id, 0, 0, 1};
    for (auto& [known, scenery] : sceneries)
        if (known == key) return *scenery;
    auto props = std::make_unique<std::vector<PlacedProp>>();
    for (std::size_t i = 0; i < land.scenery.size(); ++i)
        if (land.scenery[i].isFar) PlaceGroup(land.scenery[i], i, 30, 0, *props);
    return *sceneries.emplace_back(key, std::move(props)).value;
}
