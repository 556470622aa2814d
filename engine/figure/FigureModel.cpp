/*
 * Shows one figure in the world: it chooses shape and look, and works out the matrices of the
 * joints when they are asked for. ExpectPose and the turns of joints only mark the pose as
 * outdated through posedFrame; GetPose then takes the moves from the animator, or the movement
 * named by play, and calls WorkOutPose. A new figure name goes through TakeShape, which drops what
 * refers to joints of the old one. A number drawn at creation lets models of the same figure
 * differ.
 */
#include "engine/figure/FigureModel.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureLibrary.h"
#include <glm/gtc/matrix_transform.hpp>
#include "engine/object/Roster.h"
#include "engine/time/Time.h"

REGISTER_LOOK(FigureModel);

namespace {
/// Random numbers for looks. They are apart from the game's own, because looks must not change what happens.
struct LookLots {
    std::uint32_t next = 0;
    std::uint32_t Draw() {
        // Scrambles a counter, so the same order of draws gives the same lots again.
        std::uint32_t lot = ++next * 0x9E3779B9u;
        lot = (lot ^ lot >> 16) * 0x85EBCA6Bu;
        lot = (lot ^ lot >> 13) * 0xC2B2AE35u;
        return lot ^ lot >> 16;
    }
};
// One byte of the lot, 0 to 3, as a share of 1: a byte of 51 gives 0.2. Swing, moment and size
// take different bytes, so they vary apart.
float ShareOf(std::uint32_t lot, int which) { return float((lot >> which * 8) & 255) / 255; }
}  // namespace

void FigureModel::OnCreate() {
    lot = Statics<LookLots>().Draw();
    TakeShape();
}

void FigureModel::OnEnable() {
    Statics<Roster<FigureModel>>().Enter(*this);
    Enter(*this);
}
void FigureModel::OnDisable() {
    Statics<Roster<FigureModel>>().Leave(*this);
    Leave();
}

void FigureModel::SetFigure(const std::string& name) {
    figure.text = name;
    TakeShape();
}

void FigureModel::TakeShape() {
    // Revision is 0 until the first time, so even an empty name goes through once.
    if (shapeName == figure && revision) return;
    // This and revision must be set before Hold is called below: Hold asks GetShape, which would
    // otherwise come back here without end.
    shapeName = figure;
    shape = Figures().Find(figure.text);
    ++revision;
    held.clear();
    turns.clear();
    pose.clear();
    moves.clear();
    animator = nullptr;
    isAnimated = false;
    posedFrame = -1;
    if (shape)
        for (auto& [joint, name] : shape->holds.entries) Hold(joint, name);
}

const Figure* FigureModel::GetShape() const {
    if (shapeName != figure || !revision) const_cast<FigureModel*>(this)->TakeShape();
    return shape;
}

void FigureModel::Hold(const std::string& joint, const std::string& name) {
    int hand = GetShape() ? shape->Find(joint) : -1;
    if (hand < 0) return;
    std::erase_if(held, [&](auto& one) { return one.joint == hand; });
    // An unknown or empty name leaves the hand empty, since the old thing is gone by now.
    if (const Figure* thing = Figures().Find(name)) held.push_back({hand, thing});
}

int FigureModel::GetDrawnLook() const {
    // Needs a shape. With 3 looks, a look of 5 shows 2, and a look of -1 with a lot of 10 shows 1.
    return look >= 0 ? std::min(look, shape->looks - 1) : int(lot % std::uint32_t(shape->looks));
}

Bounds FigureModel::GetBounds() const {
    const SceneObject& object = GetObject();
    if (!GetShape()) return {object.GetPosition(), 0.1f};
    Vector3 scale = glm::abs(object.GetScale());
    return {object.ToWorld(shape->middle), shape->reach * std::max({scale.x, scale.y, scale.z})};
}

/// How visible a figure is from `eye`: one with joints dissolves when the camera comes too near, as when a giant falls on the
/// camera, or the camera glides through him.
float FigureModel::GetShownTo(Vector3 eye) const {
    constexpr float within = 0.35f, beside = 0.65f;  // gone and whole: shares of its radius, from the nearest joint
    // GetBounds also brings shape up to date, which the next line relies on.
    const auto [middle, radius] = GetBounds();
    if (!shape || shape->rest.size() < 2 || glm::distance(eye, middle) > 2.5f * radius) return 1;
    float nearest = 2.5f * radius;
    for (const Matrix& joint : GetPose()) nearest = std::min(nearest, glm::distance(eye, GetObject().ToWorld(joint[3])));
    // At half the radius this gives (0.5 - 0.35) / 0.3, so the figure is half visible.
    return std::clamp((nearest / radius - within) / (beside - within), 0.f, 1.f);
}

// ---- values by name

bool FigureModel::HasValue(const std::string& name) const { return Paint::FindNumber(name) >= 0 || Paint::FindShade(name) >= 0; }
void FigureModel::SetFloat(const std::string& name, float value) {
    if (int which = Paint::FindNumber(name); which >= 0) paint.numbers[which] = value;
}
void FigureModel::SetColor(const std::string& name, const Color& value) {
    if (int which = Paint::FindShade(name); which >= 0) paint.shades[which] = value;
}
float FigureModel::GetFloat(const std::string& name) const {
    int which = Paint::FindNumber(name);
    return which < 0 ? 0 : paint.numbers[which];
}
Color FigureModel::GetColor(const std::string& name) const {
    int which = Paint::FindShade(name);
    return which < 0 ? Color() : paint.shades[which];
}
void FigureModel::SetMaterial(const Ref<Material>& material) {
    // Starts afresh, so values set before are lost, and those that the material doesn't name
    // return to their defaults.
    paint = Paint();
    if (!material) return;
    for (auto& [name, value] : material->numbers.entries) SetFloat(name, value);
    for (auto& [name, value] : material->colors.entries) SetColor(name, value);
}

// ---- pose

void FigureModel::ExpectPose(Animator& by) {
    animator = &by;
    isAnimated = true;
    if (!turns.empty()) std::erase_if(turns, [](auto& turn) { return turn.isForThisPose; });
    posedFrame = -1;
}

std::span<const Matrix> FigureModel::GetPose() const {
    // A figure that plays a movement by itself gets a new pose in each frame. Otherwise the frame
    // is 0, and the pose stays until posedFrame becomes -1.
    std::int64_t frame = isAnimated || play.empty() ? 0 : Time::Frame();
    if (GetShape() && (posedFrame != frame || pose.empty())) {
        if (animator) animator->GiveMoves(moves);
        WorkOutPose();
        posedFrame = frame;
    }
    return pose;
}

void FigureModel::WorkOutPose() const {
    std::array<JointMove, 64> moved{};
    auto joints = std::span(shape->joints).first(std::min(shape->joints.size(), moved.size()));
    // With varies at 0.1, swing lies between 0.875 and 1.125, and the size below between 0.9 and
    // 1.1.
    float varies = shape->varies, swing = 1 + varies * 2.5f * (ShareOf(lot, 1) - 0.5f), moment = varies > 0 ? ShareOf(lot, 2) : 0;
    PlayedMotion self;
    // An unknown movement leaves motion null, which shows the posture. The time counts cycles;
    // taking off whole ten thousands keeps the float fine enough without a jump within the cycle.
    if (!isAnimated && !play.empty() && (self.motion = shape->FindMotion(play)))
        self.time = float(std::fmod(Time::Scaled() / self.motion->seconds, 1e4));
    const std::span<const PlayedMotion> played = isAnimated ? std::span<const PlayedMotion>(moves) : std::span<const PlayedMotion>(&self, 1);
    const std::span<JointMove> own = std::span(moved).first(joints.size());
    for (const PlayedMotion& one : played) LayMotion(*shape, one, own, swing, moment);
    if (!shape->cloth.empty()) LetClothFollow(*shape, played, own, swing, moment);

    pose.resize(joints.size());
    float size = 1 + varies * (ShareOf(lot, 3) * 2 - 1);
    pose[0] = glm::scale(Matrix(1), Vector3(size));
    // Parents must stand before their children in the list, because a joint builds on its parent's
    // finished matrix, with its size and further turns.
    for (std::size_t i = 1; i < joints.size(); ++i) {
        const Joint& joint = joints[i];
        const JointMove& move = moved[i];
        // Left joints flip the sideways move, yaw and roll, so one curve serves both sides: a yaw
        // of 20 becomes -20. Their `at` is taken as it is.
        float mirror = joint.isLeft ? -1.f : 1.f;
        Vector3 turn = joint.posture + Vector3(move[Pitch], move[Yaw], move[Roll]);
        pose[i] = pose[joint.parent] *
                  PlaceOf(joint.at + Vector3(mirror * move[Side], move[Up], move[Ahead]), turn * Vector3(1, mirror, mirror));
        if (move[Size] != 0) pose[i] = glm::scale(pose[i], Vector3(1 + move[Size]));
        TurnFurther(int(i));
    }
}

void FigureModel::TurnFurther(int joint) const {
    Matrix& posed = pose[joint];
    for (const JointTurn& turn : turns) {
        if (turn.joint != joint) continue;
        // The turn is around the axes and origin of the figure, which would also swing the joint
        // away, so its position is put back.
        Vector4 at = posed[3];
        posed = glm::mat4_cast(turn.further) * posed;
        posed[3] = at;
    }
}

// ---- joints

bool FigureModel::HasJoint(std::string_view name) const {
    if (!GetShape()) return false;
    return shape->Find(name) >= 0 || std::ranges::any_of(held, [&](auto& one) { return one.figure->Find(name) >= 0; });
}

Matrix FigureModel::GetJointPlace(std::string_view name) const {
    const Matrix& own = GetObject().GetPlace();
    if (!GetShape()) return own;
    if (int joint = shape->Find(name); joint >= 0) return own * GetPose()[joint];
    // Things in the hand are asked after the figure's own joints. They don't move by themselves,
    // so their places at rest are enough.
    for (auto& [hand, thing] : held)
        if (int joint = thing->Find(name); joint >= 0)
            return own * GetPose()[hand] * thing->rest[joint];
    return own;
}

void FigureModel::TurnJoint(std::string_view name, Vector3 degrees) {
    int joint = GetShape() ? shape->Find(name) : -1;
    if (joint < 0) return;
    // Replaces all earlier turns of this joint; zero degrees just removes them.
    std::erase_if(turns, [&](auto& turn) { return turn.joint == joint; });
    if (degrees != Vector3(0)) turns.push_back({joint, TurnFromDegrees(degrees), false});
    posedFrame = -1;
}

// Adds to the turns that the joint has already, and lasts until the next ExpectPose.
void FigureModel::TurnForThisPose(int joint, const Quaternion& further) {
    turns.push_back({joint, further, true});
    posedFrame = -1;
}
