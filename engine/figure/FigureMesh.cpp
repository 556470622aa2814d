#include "engine/figure/FigureMesh.h"
#include "engine/figure/Solid.h"
#include <glm/gtc/matrix_transform.hpp>

namespace {
constexpr std::array shadingSteps{0.04f, 0.1f, 0.2f, 0.35f};

/// A part as box or ball, shading its neighbours.
struct Blocker {
    Blocker(const Matrix& place, Vector3 half, bool isRound) : inverse(glm::inverse(place)), half(half), isRound(isRound), middle(place[3]) {
        float least = std::min({half.x, half.y, half.z}), most = std::max({half.x, half.y, half.z}), last = shadingSteps.back();
        reach = last + (isRound ? most * (1 + last / least) : glm::length(half) + last);
    }
    float WayTo(Vector3 probe) const {
        Vector3 local = inverse * Vector4(probe, 1), gap = glm::abs(local) - half;
        if (isRound) return (glm::length(local / half) - 1) * std::min({half.x, half.y, half.z});
        return glm::length(glm::max(gap, Vector3(0))) + std::min(std::max({gap.x, gap.y, gap.z}), 0.f);
    }

    Matrix inverse;
    Vector3 half;
    bool isRound;
    Vector3 middle;
    float reach;  // whatever lies farther away is none of its business
};

class MeshBuilder {
public:
    MeshBuilder(const Figure& figure, int look, Detail detail, MeshStore& store)
        : figure(figure), look(look), detail(detail), store(store), firstVertex(int(store.vertices.size())) {}

    MeshRange Build() {
        int firstIndex = int(store.indices.size());
        for (const Part& part : figure.parts)
            if ((part.plan.look < 0 || part.plan.look == look) && look >= part.plan.since && (!part.plan.near || detail == Near)) AddPart(part);
        for (std::size_t i = std::size_t(firstVertex); i < store.vertices.size(); ++i) {  // only now is every blocker known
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
                Vector3 offset = Vector3(repeat.y, repeat.z, repeat.w) * float(copy);
                bool isLeft = figure.joints[std::size_t(joint)].isLeft;
                AddSolid(part, joint, offset, isLeft);
                if (part.plan.both) AddSolid(part, joint, offset, !isLeft);
            }
    }

    Solid MakeSolid(const PartPlan& plan, Vector3 size) const {
        float thin = std::min({size.x, size.y, size.z}), wide = std::max(size.x, size.z);
        bool isPlain = detail == Shadow || (detail == Far && thin < 0.6f && wide < 3);  // great bodies stay round far away
        float bevel = isPlain ? 0 : plan.soft * thin;
        int sides = isPlain ? 5 : wide > 3 ? 16 : thin > 1 ? 10 : 7;
        if (plan.box || plan.wedge) return Solid::Box(size, bevel);
        if (plan.tube) {
            float rim = 0.5f - bevel / size.x, shoulder = 0.5f - bevel / size.y;
            return Solid::Turned({{rim, -0.5f}, {0.5f, -shoulder}, {0.5f, shoulder}, {rim, 0.5f}}, sides, size, true);
        }
        float round = plan.ball ? 0.5f : std::min(0.5f, 0.5f * size.x / size.y), straight = 0.5f - round;
        std::vector<Vector2> profile;
        for (float angle : isPlain ? std::vector{-55.f, 0.f, 55.f} : std::vector{-66.f, -30.f, 0.f, 30.f, 66.f}) {
            float sine = std::sin(glm::radians(angle)) * 1.06f;
            if (angle == 0 && straight > 0) profile.push_back({0.5f, -straight});
            profile.push_back({0.5f * std::cos(glm::radians(angle)), round * sine + (angle < 0 ? -straight : straight)});
        }
        return Solid::Turned(profile, sides, size, false);
    }

    void AddSolid(const Part& part, int joint, Vector3 offset, bool isMirrored) {
        const PartPlan& plan = part.plan;
        Vector3 size = plan.box ? *plan.box : plan.wedge ? *plan.wedge : plan.ball ? *plan.ball : plan.tube ? *plan.tube : plan.pill.value_or(Vector3(0.1f));
        if (detail == Shadow && std::max({size.x, size.y, size.z}) < 0.27f) return;
        Vector3 top = plan.wedge ? Vector3(1, 1, 0.05f) : plan.top;
        Matrix place = glm::scale(Matrix(1), {isMirrored ? -1 : 1, 1, 1}) * PlaceOf(plan.at + offset, plan.turn);
        Solid solid = MakeSolid(plan, size);
        std::vector<float> heights;
        for (Vector3& point : solid.points) {
            float height = heights.emplace_back(point.y / size.y + 0.5f);
            point = place * Vector4(point * glm::mix(Vector3(1), Vector3(top.x, 1, top.z), height) + plan.lean * height, 1);
        }
        solid.Finish();
        AddVertices(part, solid, heights, joint);
        blockers.emplace_back(figure.rest[std::size_t(joint)] * place, size * 0.5f, plan.ball || plan.pill);
    }

    void AddVertices(const Part& part, const Solid& solid, const std::vector<float>& heights, int joint) {
        auto byLook = [&](const std::vector<Vector3>& colors) { return colors[std::size_t(look) % colors.size()]; };
        Vector3 color = byLook(part.colors), fade = byLook(part.fades);
        int first = int(store.vertices.size()) - firstVertex;
        for (std::size_t i = 0; i < solid.points.size(); ++i) {
            glm::u8vec3 tone(glm::clamp(glm::mix(fade, color, heights[i]), 0.f, 1.f) * 255.f);
            store.vertices.push_back({solid.points[i], solid.normals[i], {tone.r, tone.g, tone.b}, std::uint8_t(255 * std::min(part.plan.glow, 1.f)),
                                      std::uint8_t(joint), 255, {}});
        }
        for (const Solid::Triangle& triangle : solid.triangles) {
            Vector3 facing = glm::mat3(figure.rest[std::size_t(joint)]) * solid.normals[std::size_t(triangle[0])];
            if (detail != Near && facing.y < -0.75f) continue;  // nobody sees it from below
            for (int corner : triangle) store.indices.push_back(std::uint16_t(first + corner));
        }
    }

    /// Steps out along the normal and compares the way gone with the free room there.
    float OpennessAt(Vector3 at, Vector3 normal) {
        nearby.clear();
        for (const Blocker& blocker : blockers)
            if (glm::distance(at, blocker.middle) < blocker.reach) nearby.push_back(&blocker);
        float closed = 0;
        for (float step : shadingSteps) {
            Vector3 probe = at + normal * step;
            float room = figure.isHeld ? step : std::clamp(probe.y, 0.f, step);
            for (const Blocker* blocker : nearby) room = std::min(room, blocker->WayTo(probe));
            closed += 0.25f * (step - std::max(room, 0.f)) / step;
        }
        return glm::clamp(1.15f - 1.1f * closed, 0.15f, 1.f);
    }

    const Figure& figure;
    int look;
    Detail detail;
    MeshStore& store;
    int firstVertex;
    std::vector<Blocker> blockers;
    std::vector<const Blocker*> nearby;  // to the point in question
};
}  // namespace

MeshRange BuildMesh(const Figure& figure, int look, Detail detail, MeshStore& store) { return MeshBuilder(figure, look, detail, store).Build(); }
