// Shows a figure, weapon or prop of content where its object stands: {"figure": "undead", "at": [0, 0, 9]}. An Animator on the
// same object or above it moves it; without one it plays the motion of "play". Disabling the component hides it.
//
// Joints are found by name, also those of what it holds ("muzzle"). Poses are only computed when the figure is drawn or a joint
// is asked for. For an object that moves along with a joint see JointFollower.h.
#pragma once
#include "engine/figure/FigureName.h"
#include "engine/figure/Paint.h"
#include "engine/figure/Words.h"
#include "engine/object/Component.h"
#include "engine/view/camera/Visibility.h"

struct Figure;
struct Motion;

class Animator;
struct PlayedMotion;

class FigureModel : public Component, public Visible {
public:
    FigureName figure;
    int look = -1;          // which of the figure's variants to show; below 0 a random one
    MotionWord play;        // the motion while no Animator moves it: "idle", "walk"
    float dust = -1;        // how much dust of the landscape lies on it; below 0 as its file says: props 1, figures 0
    bool outlined = false;  // for the party, the bosses, and enemies that the player should notice

    void SetFigure(const std::string& name);
    void SetLook(int to) { look = to; }
    /// Puts a weapon into a hand; an empty name removes it. What a figure holds at first is said in its file.
    void Hold(const std::string& joint, const std::string& figure);

    // ---- values that change how this one looks: see Paint.h
    void SetPaint(Paint::Number which, float to) { paint.numbers[which] = to; }
    void SetPaint(Paint::Shade which, const Color& to) { paint.shades[which] = to; }
    const Paint& GetPaint() const { return paint; }
    // The same by name, for content. Unknown names are ignored.
    bool HasValue(const std::string& name) const;
    void SetFloat(const std::string& name, float);
    void SetColor(const std::string& name, const Color&);
    float GetFloat(const std::string& name) const;
    Color GetColor(const std::string& name) const;
    void SetMaterial(const Ref<Material>&);  // replaces all values that were set

    // ---- joints
    bool HasJoint(std::string_view name) const;
    /// The joint's place in the world in the present pose; the figure's own place if there is no such joint.
    Matrix GetJointPlace(std::string_view name) const;
    Vector3 GetJointPosition(std::string_view name) const { return GetJointPlace(name)[3]; }
    /// Turns a joint in addition to its movement, around the axes of the whole figure. Lasts until the next call for that joint.
    void TurnJoint(std::string_view name, Vector3 degrees);

    Bounds GetBounds() const override;

    FIELDS(FigureModel, Component, figure, look, play, dust, outlined)
    OPERATIONS(FigureModel, SetFigure, SetLook, Hold, SetFloat, SetColor, SetMaterial)

    // ---- for the animator, joint followers and the renderer
    struct Held {
        int joint;
        const Figure* figure;
    };
    const Figure* GetShape() const;  // null if there is no such figure
    int GetRevision() const { return revision; }  // changes whenever another figure is shown
    std::span<const Held> GetHeld() const { return held; }
    int GetDrawnLook() const;
    std::span<const Matrix> GetPose() const;  // the places of its joints, relative to its object
    float GetShownTo(Vector3 eye) const;  // 0 to 1: below 1 the camera is too near
    void ExpectPose(Animator&);               // the animator gives the motions when the pose is needed
    void TurnForThisPose(int joint, const Quaternion& further);

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    struct JointTurn {
        int joint;
        Quaternion further;
        bool isForThisPose;
    };
    void WorkOutPose() const;
    void TurnFurther(int joint) const;
    void TakeShape();

    Paint paint;
    const Figure* shape = nullptr;
    FigureName shapeName;  // the value of `figure` that `shape` belongs to: content and code may change it
    std::vector<Held> held;
    int revision = 0;
    std::uint32_t lot = 0;  // a random number for its look, size, and how it moves

    Ref<Animator> animator;
    bool isAnimated = false;
    mutable std::vector<PlayedMotion> moves;
    std::vector<JointTurn> turns;
    mutable std::vector<Matrix> pose;
    mutable std::int64_t posedFrame = -1;
};
