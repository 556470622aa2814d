/*
 * Turns the parts of a figure into triangles for one look and level of detail, and appends them to
 * a shared store. It first makes bodies of the parts that are large enough, then adds the
 * triangles that aren't hidden in other bodies, and at last darkens the vertices by how near the
 * solids and the ground are. Both later steps test against all bodies, so these must be complete
 * by then. The smallest visible length, which grows with the level, decides how much is
 * simplified.
 */
#include "engine/figure/FigureMesh.h"
#include "engine/figure/Solid.h"
#include <glm/gtc/matrix_transform.hpp>

/// The distance up to which a figure is drawn in full detail: large ones are looked at from farther away.
static float FullReach(float width) { return 11 + 3.5f * std::min(width, 5.f); }

// For a width of 0.8 the limits are 13.8, 27.6 and 55.2 metres, so a distance of 30 gives level 2.
int Detail::LevelAt(float distance, float width) {
    int level = 0;
    for (float reach = FullReach(width); distance >= reach && level < levels - 1; reach *= 2) ++level;
    return level;
}

float Detail::GetPixel(float width) const {
    if (level == 0 && !isShadow) return width > 4 ? 0.01f : 0;  // the camera never comes close to a house
    // Level 1 of a figure 0.8 wide gives 13.8 / 1100, about 0.0125 metres, and each further level
    // doubles it. A shadow is one step coarser than the figure at the same level.
    return FullReach(width) * std::exp2(float(isShadow ? level : level - 1)) / 1100;
}

namespace {
constexpr std::array shadingSteps{0.04f, 0.1f, 0.2f, 0.35f};

/// A solid, simplified to a box or ball, that darkens the surfaces near it.
struct Blocker {
    Blocker(const Matrix& place, Vector3 half, bool isRound) : inverse(glm::inverse(place)), half(half), isRound(isRound), middle(place[3]) {
        float least = std::min({half.x, half.y, half.z}), most = std::max({half.x, half.y, half.z}), last = shadingSteps.back();
        // A probe is up to 0.35 from its point, and a solid up to 0.35 from the probe still
        // counts, hence twice that length. Long round solids need more, because WayTo counts too
        // little along their longer axes. A ball of radius 0.1 reaches 0.35 + 0.1 * 4.5 = 0.8.
        reach = last + (isRound ? most * (1 + last / least) : glm::length(half) + last);
    }
    // The distance to the surface, negative inside. For a box with halves of 0.5, a probe 0.7 from
    // the middle along one axis gives 0.2, and the middle gives -0.5. Of round solids, only balls
    // are exact.
    float WayTo(Vector3 probe) const {
        Vector3 local = inverse * Vector4(probe, 1), gap = glm::abs(local) - half;
        if (isRound) return (glm::length(local / half) - 1) * std::min({half.x, half.y, half.z});
        return glm::length(glm::max(gap, Vector3(0))) + std::min(std::max({gap.x, gap.y, gap.z}), 0.f);
    }

    Matrix inverse;
    Vector3 half;
    bool isRound;
    Vector3 middle;
    float reach;  // it has no influence on points farther away
};

/// A solid at its place on a joint.
struct Body {
    const Part& part;
    int joint;
    Blocker blocker;
    Solid solid;
    std::vector<float> heights;   // of its points, from 0 at its lower end to 1
    std::vector<Vector4> planes;  // of its triangles, with the figure at rest

    // Whether a point lies inside; a positive `beyond` also accepts points that far outside, a
    // negative one asks for that depth. The box is a quick first test, then the point must be
    // behind the planes of all triangles. Where a lean carries a solid out of its box, the answer
    // is no.
    bool Holds(Vector3 at, float beyond) const {
        Vector3 gap = glm::abs(Vector3(blocker.inverse * Vector4(at, 1))) - blocker.half - std::max(beyond, 0.f);
        return std::max({gap.x, gap.y, gap.z}) < 0 && std::ranges::all_of(planes, [&](Vector4 plane) { return glm::dot(plane, Vector4(at, 1)) < beyond; });
    }
};

class MeshBuilder {
public:
    // Indices count from firstVertex and have 16 bits, so a mesh has room for 65536 vertices.
    // Nothing else may add to the store until Build is done.
    MeshBuilder(const Figure& figure, int look, Detail detail, MeshStore& store)
        : figure(figure), look(look), detail(detail), pixel(detail.GetPixel(figure.width)),
          isClose(detail.level == 0 && !detail.isShadow), store(store), firstVertex(int(store.vertices.size())) {}

    MeshRange Build() {
        int firstIndex = int(store.indices.size());
        for (const Part& part : figure.parts)
            if ((part.plan.look < 0 || part.plan.look == look) && look >= part.plan.since && (!part.plan.near || isClose)) AddPart(part);
        for (const Body& body : bodies) AddTriangles(body);
        if (!detail.isShadow)
            for (std::size_t i = std::size_t(firstVertex); i < store.vertices.size(); ++i) {
                Vertex& vertex = store.vertices[i];
                const Matrix& joint = figure.rest[vertex.joint];
                vertex.open = std::uint8_t(255 * OpennessAt(joint * Vector4(vertex.position, 1), glm::mat3(joint) * vertex.normal));
            }
        return {firstIndex, int(store.indices.size()) - firstIndex, firstVertex};
    }

private:
    void AddPart(const Part& part) {
        const Vector4& repeat = part.plan.repeat;
        for (int joint : part.joints)
            for (int copy = 0; copy < int(repeat.x); ++copy) {
                // The first copy has no offset: repeat (3, 0, 0.1, 0) gives copies 0, 0.1 and 0.2
                // higher.
                Vector3 offset = Vector3(repeat.y, repeat.z, repeat.w) * float(copy);
                bool isLeft = figure.joints[joint].isLeft;
                AddBody(part, joint, offset, isLeft);
                if (part.plan.both) AddBody(part, joint, offset, !isLeft);
            }
    }

    Solid MakeSolid(const PartPlan& plan, Vector3 size) const {
        static const std::vector<Vector2> plainBox{{0.7071f, -0.5f}, {0.7071f, 0.5f}};
        float thin = std::min({size.x, size.y, size.z}), wide = std::max(size.x, size.z);
        // A soft of 0.2 on a solid 0.3 thick bevels by 0.06. Level 1 of a figure 0.8 wide drops
        // it, because 5 pixels are 0.063 there.
        float bevel = detail.isShadow || plan.soft * thin < 5 * pixel ? 0 : plan.soft * thin;
        int sides = wide > 3 ? 16 : thin > 1 ? 10 : 7;
        bool isDisc = plan.tube && !detail.isShadow && size.y < 0.6f * wide;  // a flat disc, such as a porthole, needs a rounder outline
        // A solid 0.3 wide gets 1.3 * sqrt(24), rounded up to 7 sides, at a pixel of 0.0125, and 4
        // sides at 0.05. A pixel of 0 mustn't divide.
        if (pixel > 0) sides = std::clamp(int(std::ceil((isDisc ? 2 : 1.3f) * std::sqrt(wide / pixel))), 4, sides);
        bool isTiny = detail.level > 1 && std::max(size.y, wide) < 16 * pixel;
        float sliver = detail.level > (detail.isShadow ? 0 : 1) ? 10 : detail.isShadow ? 0 : 6;  // pixels: thinner solids get three sides
        if (wide < sliver * pixel && !isDisc) return Solid::Sliver(size, wide > 3 * pixel && size.y < 4 * wide);
        if (plan.box || plan.wedge) {
            float lost = detail.isShadow ? 0 : 1.3f * std::max(plan.soft - 0.16f, 0.f) * thin;  // for its bevel: or a head would hide the hair
            return detail.isShadow || isTiny ? Solid::Turned(plainBox, 4, size - lost, false) : Solid::Box(size, bevel);
        }
        if (plan.tube) {
            float rim = 0.5f - bevel / size.x, shoulder = 0.5f - bevel / size.y;
            return Solid::Turned({{rim, -0.5f}, {0.5f, -shoulder}, {0.5f, shoulder}, {rim, 0.5f}}, sides, size, true);
        }
        // The share of the height that each round end takes, so that it is as high as the radius:
        // 0.2 wide and 0.8 high gives 0.125, and the straight piece reaches 0.375 up and down.
        float round = plan.ball ? 0.5f : std::min(0.5f, 0.5f * size.x / size.y), straight = 0.5f - round;
        if (sides == 4) return Solid::Turned({{0.6f, -straight - round * 0.8f}, {0.6f, straight + round * 0.8f}}, 4, size, false);
        std::vector<Vector2> profile;
        for (float angle : sides < 7 || detail.isShadow ? std::vector{-55.f, 0.f, 55.f} : std::vector{-66.f, -30.f, 0.f, 30.f, 66.f}) {
            float sine = std::sin(glm::radians(angle)) * 1.06f;
            // A pill has two rings at its widest, one at each end of the straight piece; a ball
            // needs only one.
            if (angle == 0 && straight > 0) profile.push_back({0.5f, -straight});
            profile.push_back({0.5f * std::cos(glm::radians(angle)), round * sine + (angle < 0 ? -straight : straight)});
        }
        return Solid::Turned(profile, sides, size, false);
    }

    void AddBody(const Part& part, int joint, Vector3 offset, bool isMirrored) {
        const PartPlan& plan = part.plan;
        Vector3 size = plan.GetSize();
        if (detail.isShadow && plan.glow >= 1) return;  // glowing parts, such as a flame, throw no shadow
        if (std::max({size.x, size.y, size.z}) < (detail.isShadow ? 0.27f : 1.5f * pixel)) return;
        Vector3 top = plan.wedge ? Vector3(1, 1, 0.05f) : plan.top;
        // The mirror acts after turn and position and so flips both: 0.2 to one side becomes -0.2.
        Matrix place = glm::scale(Matrix(1), {isMirrored ? -1 : 1, 1, 1}) * PlaceOf(plan.at + offset, plan.turn);
        const Matrix& rest = figure.rest[joint];
        // The blocker stands in the space of the figure, while the points below stay in that of
        // the joint, whose matrix will move them.
        Body body{part, joint, {rest * place, size * 0.5f, plan.ball || plan.pill}, MakeSolid(plan, size), {}, {}};
        // The lower end, at height 0, stays in place; at height 1, top and lean act in full. A
        // point 0.1 above the middle of a solid 0.4 high has 0.75.
        for (Vector3& point : body.solid.points) {
            float height = body.heights.emplace_back(point.y / size.y + 0.5f);
            point = place * Vector4(point * glm::mix(Vector3(1), Vector3(top.x, 1, top.z), height) + plan.lean * height, 1);
        }
        body.solid.Finish();
        auto corner = [&](int point) { return Vector3(rest * Vector4(body.solid.points[point], 1)); };
        for (auto [a, b, c] : body.solid.triangles) {
            Vector3 from = corner(a), normal = glm::cross(corner(b) - from, corner(c) - from);
            if (float length = glm::length(normal); length > 1e-9f) body.planes.emplace_back(normal / length, -glm::dot(normal / length, from));
        }
        // Compares with the bodies so far, so a small part that is listed before the one around it
        // stays here and is left to IsHidden.
        if (!detail.isShadow || !IsWithin(body)) bodies.push_back(std::move(body));
    }

    /// Whether a body lies within another one, so that its shadow makes no difference.
    bool IsWithin(const Body& body) const {
        return std::ranges::any_of(bodies, [&](const Body& other) {
            return std::ranges::all_of(body.solid.points, [&](Vector3 point) {
                return other.Holds(figure.rest[body.joint] * Vector4(point, 1), detail.level > 0 ? 3 * pixel : pixel);
            });
        });
    }

    /// Whether a triangle lies inside another solid; from afar, most of it is enough. Close by, solids on other joints don't
    /// count, because one would see when they move away.
    bool IsHidden(const Body& body, std::array<Vector3, 3> corners) const {
        Vector3 middle = (corners[0] + corners[1] + corners[2]) / 3.f;
        // From afar the corners move 30 percent towards the middle, so a triangle that sticks out
        // a little is hidden too.
        for (Vector3& corner : corners) corner = glm::mix(corner, middle, isClose || detail.isShadow ? 0 : 0.3f);
        // One solid must hold the whole triangle by itself, a millimetre deep: otherwise rounding
        // could make solids with a common face hide each other's and leave a hole.
        return std::ranges::any_of(bodies, [&](const Body& other) {
            return &other != &body && (other.joint == body.joint || !isClose) &&
                   std::ranges::all_of(corners, [&](Vector3 corner) { return other.Holds(corner, -0.001f); });
        });
    }

    void AddTriangles(const Body& body) {
        const Solid& solid = body.solid;
        const Matrix& rest = figure.rest[body.joint];
        std::vector<int> numbers(solid.points.size(), -1);
        for (const Solid::Triangle& triangle : solid.triangles) {
            std::array<Vector3, 3> corners;
            for (std::size_t i = 0; i < 3; ++i) corners[i] = rest * Vector4(solid.points[triangle[i]], 1);
            // Facing within about 41 degrees of straight down. Shadow meshes lose these too, as
            // isClose is false for them.
            bool isBelow = glm::normalize(glm::cross(corners[1] - corners[0], corners[2] - corners[0])).y < -0.75f;
            if ((!isClose && isBelow) || IsHidden(body, corners)) continue;  // from afar, no figure is seen from below
            for (int point : triangle) {
                int& number = numbers[point];
                if (number < 0) number = AddVertex(body, std::size_t(point));
                store.indices.push_back(std::uint16_t(number));
            }
        }
    }

    int AddVertex(const Body& body, std::size_t point) {
        // Looks beyond the list start again: look 4 of 3 colours takes index 1. The list must not
        // be empty.
        auto byLook = [&](const std::vector<Vector3>& colors) { return colors[std::size_t(look) % colors.size()]; };
        glm::u8vec3 tone(glm::clamp(glm::mix(byLook(body.part.fades), byLook(body.part.colors), body.heights[point]), 0.f, 1.f) * 255.f);
        store.vertices.push_back({body.solid.points[point], body.solid.normals[point], {tone.r, tone.g, tone.b},
                                  std::uint8_t(255 * std::min(body.part.plan.glow, 1.f)), std::uint8_t(body.joint), 255, {}});
        return int(store.vertices.size()) - 1 - firstVertex;
    }

    /// How much light reaches a point, 0 to 1: steps out along its normal and compares each step with the free room there.
    float OpennessAt(Vector3 at, Vector3 normal) {
        nearby.clear();
        // The point's own solid is among them; over the flat side of a plain box its distance
        // equals the step and takes nothing away.
        for (const Body& body : bodies)
            if (glm::distance(at, body.blocker.middle) < body.blocker.reach) nearby.push_back(&body.blocker);
        float closed = 0;
        for (float step : shadingSteps) {
            Vector3 probe = at + normal * step;
            float room = figure.isHeld ? step : std::clamp(probe.y, 0.f, step);
            for (const Blocker* blocker : nearby) room = std::min(room, blocker->WayTo(probe));
            closed += 0.25f * (step - std::max(room, 0.f)) / step;
        }
        // A closed share of up to about 0.14 still counts as fully open, 0.5 gives 0.6, and the
        // deepest fold keeps 0.15.
        return glm::clamp(1.15f - 1.1f * closed, 0.15f, 1.f);
    }

    const Figure& figure;
    int look;
    Detail detail;
    float pixel;   // metres: the smallest length that is seen
    bool isClose;  // in full detail
    MeshStore& store;
    int firstVertex;
    std::vector<Body> bodies;
    // They point into bodies, which mustn't grow while they are in use.
    std::vector<const Blocker*> nearby;  // the blockers near the present point
};
}  // namespace

MeshRange BuildMesh(const Figure& figure, int look, Detail detail, MeshStore& store) { return MeshBuilder(figure, look, detail, store).Build(); }
