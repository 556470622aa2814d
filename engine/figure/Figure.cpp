/*
 * Computes the pose of a figure from its motions, and its shape at rest. LayMotion samples the
 * curves and blends one motion after another into the same moves, so their order matters.
 * LetClothFollow comes after that, since it compares the finished pose with earlier ones.
 * WorkOutCorners needs the places from WorkOutRest to be in figure.rest. Parents must come before
 * their children in the list of joints.
 */
#include "engine/figure/Figure.h"
#include <glm/gtc/matrix_transform.hpp>

/// A smooth curve between the middle two of four keys, whose slopes follow from the outer ones.
static float BetweenKeys(float before, float from, float to, float after, float share) {
    // Each slope is half the distance between the neighbours of its key. Keys 0, 0, 1, 1 give
    // slopes of 0.5 and, halfway, the value 0.5.
    float out = (to - before) * 0.5f, in = (after - from) * 0.5f;
    float rest = from - to;
    return ((2 * rest + out + in) * share - 3 * rest - 2 * out - in) * share * share + out * share + from;
}

float JointCurve::At(float time, bool loops) const {
    int count = int(keys.size());
    if (count == 1) return keys[0];
    auto key = [&](int index) { return keys[loops ? (index + count) % count : std::clamp(index, 0, count - 1)]; };
    // A loop has one stretch more, from the last key back to the first: with 4 keys, time 0.5 is
    // place 2 in a loop, but 1.5 otherwise.
    float place = loops ? (time - std::floor(time)) * float(count) : std::clamp(time, 0.f, 1.f) * float(count - 1);
    // For a time just below 0, rounding can make the place equal to count; the share is then 1,
    // which gives the first key.
    int from = std::min(int(place), count - 1);
    return BetweenKeys(key(from - 1), key(from), key(from + 1), key(from + 2), place - float(from));
}

int Figure::Find(std::string_view joint) const {
    auto found = std::ranges::find(joints, joint, &Joint::name);
    return found == joints.end() ? -1 : int(found - joints.begin());
}

std::vector<int> Figure::FindBoth(std::string_view joint) const {
    if (int one = Find(joint); one >= 0) return {one};
    int right = Find(std::string(joint) + "R");
    if (right < 0) return {};
    return {right, Find(std::string(joint) + "L")};
}

const Motion* Figure::FindMotion(std::string_view role) const {
    for (auto& [name, motion] : motions.entries)
        if (name == role) return &motion;
    return nullptr;
}

void LayMotion(const Figure& figure, const PlayedMotion& played, std::span<JointMove> moves, float swing, float moment) {
    // Stays zero where no curve adds to it, so a missing motion blends towards no moves at all.
    // `moves` can't have more than 64 joints.
    std::array<JointMove, 64> own{};
    if (const Motion* motion = played.motion)
        for (const JointCurve& curve : motion->curves) {
            if (std::size_t(curve.joint) >= moves.size()) continue;
            bool isLate = motion->loops && figure.joints[curve.joint].isLeft;  // the legs of a step alternate, the arms of a blow do not
            float time = motion->loops ? played.time + moment + (isLate ? 0.5f : 0) : played.time;
            own[curve.joint][curve.channel] += (motion->loops ? swing : 1) * curve.At(time, motion->loops);
        }
    // Goes from the present value towards the new one by weight: from 10 to 30 at 0.25 gives 15.
    for (std::size_t i = 0; i < moves.size(); ++i)
        if (!played.joints || (*played.joints)[i])
            for (std::size_t channel = 0; channel < channelCount; ++channel)
                moves[i][channel] += (own[i][channel] - moves[i][channel]) * played.weight;
}

/// The sum of the turns of a joint and all joints below it, down to the feet.
static Vector3 TurnOfTrunk(const Figure& figure, int joint, std::span<const JointMove> moves) {
    Vector3 turn(0);
    // Angles are simply added, not combined as rotations. Joint 0 ends the walk and isn't counted.
    for (int at = joint; at > 0; at = figure.joints[at].parent) turn += Vector3(moves[at][Pitch], moves[at][Yaw], moves[at][Roll]);
    return turn;
}

void LetClothFollow(const Figure& figure, std::span<const PlayedMotion> played, std::span<JointMove> moves, float swing, float moment) {
    constexpr float lateSeconds[] = {0.08f, 0.14f, 0.2f}, past = 1.2f;
    if (figure.cloth.empty()) return;
    const int trunk = figure.joints[figure.cloth.front()].parent;
    Vector3 before = TurnOfTrunk(figure, trunk, moves);
    std::array<Vector3, std::size(lateSeconds)> further;
    // Each link gets the change between its moment and that of the link before. If the trunk's
    // pitch is 10 now, was 4 at the first delay and 1 at the second, the links turn by -7.2 and
    // -3.6. As they hang on each other, this adds up to the whole lag, times `past`.
    for (std::size_t link = 0; link < further.size(); ++link) {
        std::array<JointMove, 64> earlier{};
        for (PlayedMotion one : played) {
            if (one.motion) one.time -= lateSeconds[link] / one.motion->seconds;
            // A loop continues from its end, while other motions wait at their start.
            if (one.time < 0) one.time = one.motion && one.motion->loops ? one.time + 1 : 0;
            LayMotion(figure, one, std::span(earlier).first(std::size_t(trunk) + 1), swing, moment);  // up to the trunk only
        }
        Vector3 then = TurnOfTrunk(figure, trunk, earlier);
        further[link] = (then - before) * past;
        before = then;
    }
    for (int joint : figure.cloth) {
        std::size_t link = 0;
        for (int at = figure.joints[joint].parent; at > 0 && figure.joints[at].name.starts_with("scarf"); at = figure.joints[at].parent) ++link;
        // Links beyond the third have no delay of their own and are left as they are.
        if (link >= further.size() || std::size_t(joint) >= moves.size()) continue;
        for (int axis = 0; axis < 3; ++axis) moves[joint][std::size_t(Pitch) + std::size_t(axis)] += further[link][axis];
    }
}

Matrix PlaceOf(Vector3 at, Vector3 turn) {
    Matrix place = glm::mat4_cast(TurnFromDegrees(turn));
    place[3] = Vector4(at, 1);
    return place;
}

std::vector<Matrix> WorkOutRest(const Figure& figure) {
    std::vector<Matrix> places{Matrix(1)};
    for (std::size_t i = 1; i < figure.joints.size(); ++i) {
        const Joint& joint = figure.joints[i];
        // Mirrors the posture for the left side: turns about y and z change sign, those about x
        // don't. The position is used as given.
        Vector3 turn = joint.posture * (joint.isLeft ? Vector3(1, -1, -1) : Vector3(1));
        places.push_back(places[joint.parent] * PlaceOf(joint.at, turn));
    }
    return places;
}

static void AddCorners(const PartPlan& solid, const Matrix& joint, std::vector<Vector3>& corners) {
    // The first and last copy are enough for the extent, since the others lie in between. With a
    // single copy or side, corners are just added twice.
    for (float copy : {0.f, solid.repeat.x - 1})
        for (float side : {1.f, solid.both ? -1.f : 1.f})
            for (int i = 0; i < 8; ++i) {
                Vector3 corner = (Vector3(i & 1, i >> 1 & 1, i >> 2) - 0.5f) * solid.GetSize();
                Vector3 at = PlaceOf(solid.at + Vector3(solid.repeat.y, solid.repeat.z, solid.repeat.w) * copy, solid.turn) * Vector4(corner, 1);
                corners.push_back(joint * Vector4(at * Vector3(side, 1, 1), 1));
            }
}

std::vector<Vector3> WorkOutCorners(const Figure& figure) {
    std::vector<Vector3> corners;
    for (const Part& part : figure.parts)
        for (int joint : part.joints) AddCorners(part.plan, figure.rest[joint], corners);
    return corners;
}
