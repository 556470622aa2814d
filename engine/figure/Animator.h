// Moves the figure of its object, or the nearest below it, as its controller says. Headless it runs just the same: states,
// times and notices are the game's, and only poses are left out until somebody looks. Unknown parameters are ignored.
// Where there is no figure it moves the object itself and those below it: see ObjectBody.h.
#pragma once
#include "engine/figure/AnimatorController.h"
#include "engine/object/Component.h"

class Animator;
class FigureModel;
class ObjectBody;
struct Figure;
struct Motion;
struct PlayedMotion;

struct AnimatorStateInfo {
    int hash = 0;              // Animator::HashOf the state's name
    float normalizedTime = 0;  // 1 when it has been gone through once, and on from there
    float length = 1;          // seconds at the animator's own speed
    int layer = 0;
};

/// Components beside an animator that are told what it does.
struct AnimatorListener {
    virtual void OnStateEnter(Animator&, const AnimatorStateInfo&) {}
    virtual void OnStateUpdate(Animator&, const AnimatorStateInfo&) {}
protected:
    ~AnimatorListener() = default;
};

class Animator : public Component {
public:
    Animator();
    ~Animator() override;

    Ref<AnimatorController> controller;
    float speed = 1;
    bool isUnscaled = false;  // goes on while the game is paused

    void SetTrigger(const std::string& name) { Set(name, 1); }  // stays set until a transition uses it
    void ResetTrigger(const std::string& name) { Set(name, 0); }
    void SetBool(const std::string& name, bool isOn) { Set(name, isOn); }
    void SetInteger(const std::string& name, int value) { Set(name, float(value)); }
    void SetFloat(const std::string& name, float value) { Set(name, value); }
    bool GetBool(const std::string& name) const { return GetFloat(name) != 0; }
    int GetInteger(const std::string& name) const { return int(GetFloat(name)); }
    float GetFloat(const std::string& name) const;

    void SetSpeed(float to) { speed = to; }
    void SetUnscaled(bool isOn) { isUnscaled = isOn; }
    /// Begins afresh, with the new controller's own parameters. The same one again changes nothing.
    void SetController(const Ref<AnimatorController>&);

    void Play(const std::string& state, int layer = 0, float normalizedTime = 0);  // at once, without a blend
    AnimatorStateInfo GetState(int layer = 0) const;
    bool IsIn(std::string_view state, int layer = 0) const { return GetState(layer).hash == HashOf(state); }
    static int HashOf(std::string_view stateName);

    static void StepAll();  // the application's
    void GiveMoves(std::vector<PlayedMotion>&) const;  // of which the pose is made now; leaves them as they were while it rests

    FIELDS(Animator, Component, controller, speed, isUnscaled)
    OPERATIONS(Animator, SetTrigger, ResetTrigger, SetBool, SetInteger, SetFloat, SetSpeed, SetUnscaled, SetController, Play)

protected:
    void OnEnable() override;
    void OnDisable() override;  // whoever comes back begins afresh

private:
    static constexpr float atOnce = std::numeric_limits<float>::lowest();

    /// One layer at work: what it does, and what it still blends out of.
    struct Track {
        int state = 0;
        float time = 0, length = 1;
        const Motion* motion = nullptr;
        const Motion* lastMotion = nullptr;
        float lastTime = 0, lastRate = 0;
        float blend = 1, blendRate = 0;  // 1: nothing of the last one is left
        bool isNew = true;               // its listeners don't know yet
        float staysUntil = atOnce;       // in its own time: nothing leads out of it before, unless a parameter changes
        std::vector<std::uint8_t> joints;  // of the figure that it moves; empty for all
    };

    void Set(const std::string& name, float value);
    void Begin() const;
    void FindFigure();
    const Figure* GetShape() const;
    void Step(float seconds);
    void Advance(int layer, float seconds);
    void Choose(int layer);
    const AnimatorTransition* FindWayOut(const AnimatorLayer&, const Track&) const;
    void LookAgain() { for (Track& track : tracks) track.staysUntil = atOnce; }
    bool HasTrigger(const AnimatorTransition&) const;
    bool IsTrigger(const AnimatorCondition&) const;
    void UseUpTriggers();
    bool IsMet(const AnimatorTransition&, const Track&) const;
    void Enter(int layer, int state, float blend, float time = 0);
    float FindStep(const Track&);
    void ShowMoves();
    bool HasListeners();
    void Tell(int layer, bool isNew);
    float GetRate(const AnimatorState&, const Track&) const;  // whole movements a second

    // Set up when they are first needed: a tree may set parameters before it wakes.
    mutable Ref<AnimatorController> begun;
    mutable std::vector<float> values;  // of the parameters
    mutable std::vector<Track> tracks;
    std::uint64_t usedTriggers = 0;  // a bit for each parameter

    int walker = 0;  // its number among all who ever walked
    Ref<FigureModel> model;
    int modelRevision = -1;
    std::unique_ptr<ObjectBody> body;
    std::vector<AnimatorListener*> listeners;
    std::size_t componentsKnown = 0;
};
