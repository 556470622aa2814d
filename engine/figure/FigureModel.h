// Shows a figure, weapon or prop of content/look where its object stands: {"figure": "undead", "at": [0, 0, 9]}. An
// Animator on the same object moves it; without one it does what "play" says. Switching it off hides it.
//
// Its joints are found by name, with those of what it holds ("muzzle"). Poses are only worked out when somebody looks at
// the figure or asks for a joint. For an object that moves with a joint see JointFollower.h.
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
    int look = -1;          // which of its dresses; below 0 one is drawn by lot
    MotionWord play;        // its movement while no animator moves it: "idle", "walk"
    float dust = -1;        // how much of the place's dust lies on it; below 0 as its file says: things 1, the living 0
    bool outlined = false;  // the party, the bosses, and whom one should see coming

    void SetFigure(const std::string& name);
    void SetLook(int to) { look = to; }
    /// What it has in that hand; no name empties it. A figure's file says what it holds at first.
    void Hold(const std::string& joint, const std::string& figure);

    // ---- what makes it differ from others of its kind: see Paint.h
    void SetPaint(Paint::Number which, float to) { paint.numbers[which] = to; }
    void SetPaint(Paint::Shade which, const Color& to) { paint.shades[which] = to; }
    const Paint& GetPaint() const { return paint; }
    // The same by name, for data. A name that means nothing is ignored.
    bool HasValue(const std::string& name) const;
    void SetFloat(const std::string& name, float);
    void SetColor(const std::string& name, const Color&);
    float GetFloat(const std::string& name) const;
    Color GetColor(const std::string& name) const;
    void SetMaterial(const Ref<Material>&);  // its values replace all that were set

    // ---- joints
    bool HasJoint(std::string_view name) const;
    /// The joint's place in the world, as the figure stands now; the figure's own if it has no such joint.
    Matrix GetJointPlace(std::string_view name) const;
    Vector3 GetJointPosition(std::string_view name) const { return GetJointPlace(name)[3]; }
    /// Turns a joint further than its movement does, about up, right and ahead of the whole figure, until it is set anew.
    void TurnJoint(std::string_view name, Vector3 degrees);

    Bounds GetBounds() const override;

    FIELDS(FigureModel, Component, figure, look, play, dust, outlined)
    OPERATIONS(FigureModel, SetFigure, SetLook, Hold, SetFloat, SetColor, SetMaterial)

    // ---- for the animator, joint followers and the renderer
    struct Held {
        int joint;
        const Figure* figure;
    };
    const Figure* GetShape() const;  // none if there is no such figure
    int GetRevision() const { return revision; }  // another number for another figure
    std::span<const Held> GetHeld() const { return held; }
    int GetDrawnLook() const;
    std::span<const Matrix> GetPose() const;  // of its joints, beside its object
    float GetShownTo(Vector3 eye) const;  // 0 to 1: nobody is seen from within
    void ExpectPose(Animator&);               // he gives the movements, once somebody asks for it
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
    FigureName shapeName;  // that it was made for: data and code may both set another
    std::vector<Held> held;
    int revision = 0;
    std::uint32_t lot = 0;  // what chance gave it: look, size, step and moment

    Ref<Animator> animator;
    bool isAnimated = false;
    mutable std::vector<PlayedMotion> moves;
    std::vector<JointTurn> turns;
    mutable std::vector<Matrix> pose;
    mutable std::int64_t posedFrame = -1;
};
