// Plays the animations of a figure, as its AnimatorController says: of the FigureModel on its object, or the nearest one below.
// Without a figure it moves the object itself and those below it: see ObjectBody.h. States, times and listeners work just the
// same in a headless game; only poses are not computed before something needs them. Unknown parameters are ignored.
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
    float normalizedTime = 0;  // 1 when the state has been played once, 2 after the second time, and so on
    float length = 1;          // seconds at the animator's own speed
    int layer = 0;
};

/// Interface for components on the animator's object that need to know its states.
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
    bool isUnscaled = false;  // keeps playing while the game is paused

    void SetTrigger(const std::string& name) { Set(name, 1); }  // stays set until a transition uses it up
    void ResetTrigger(const std::string& name) { Set(name, 0); }
    void SetBool(const std::string& name, bool isOn) { Set(name, isOn); }
    void SetInteger(const std::string& name, int value) { Set(name, float(value)); }
    void SetFloat(const std::string& name, float value) { Set(name, value); }
    bool GetBool(const std::string& name) const { return GetFloat(name) != 0; }
    int GetInteger(const std::string& name) const { return int(GetFloat(name)); }
    float GetFloat(const std::string& name) const;

    void SetSpeed(float to) { speed = to; }
    void SetUnscaled(bool isOn) { isUnscaled = isOn; }
    /// Starts anew, with the parameters of the new controller. Does nothing if it is the same one.
    void SetController(const Ref<AnimatorController>&);

    void Play(const std::string& state, int layer = 0, float normalizedTime = 0);  // at once, without a blend
    AnimatorStateInfo GetState(int layer = 0) const;
    bool IsIn(std::string_view state, int layer = 0) const { return GetState(layer).hash == HashOf(state); }
    static int HashOf(std::string_view stateName);

    static void StepAll();  // called by the application each frame
    void GiveMoves(std::vector<PlayedMotion>&) const;  // the motions that make up the pose; unchanged while disabled

    FIELDS(Animator, Component, controller, speed, isUnscaled)
    OPERATIONS(Animator, SetTrigger, ResetTrigger, SetBool, SetInteger, SetFloat, SetSpeed, SetUnscaled, SetController, Play)

protected:
    void OnEnable() override;
    void OnDisable() override;  // if it is enabled again, it starts anew

private:
    static constexpr float atOnce = std::numeric_limits<float>::lowest();

    /// What one layer is doing: its state, and the motion that it still blends out of.
    struct Track {
        int state = 0;
        float time = 0, length = 1;
        const Motion* motion = nullptr;
        const Motion* lastMotion = nullptr;
        float lastTime = 0, lastRate = 0;
        float blend = 1, blendRate = 0;  // from 0, the last motion, to 1, the present one
        bool isNew = true;               // OnStateEnter hasn't been called yet
        float staysUntil = atOnce;       // in its own `time`: no transition is possible before, unless a parameter changes
        std::vector<std::uint8_t> joints;  // 1 for each joint of the figure that it moves; empty: all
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
    float GetRate(const AnimatorState&, const Track&) const;  // how often a second the motion is played

    // Set up when they are first needed, since code may set parameters before the component is enabled.
    mutable Ref<AnimatorController> begun;
    mutable std::vector<float> values;  // of the parameters
    mutable std::vector<Track> tracks;
    std::uint64_t usedTriggers = 0;  // by the transitions of this frame: a bit for each parameter

    int walker = 0;  // its number, for FindStep; 0: hasn't walked yet
    Ref<FigureModel> model;
    int modelRevision = -1;
    std::unique_ptr<ObjectBody> body;
    std::vector<AnimatorListener*> listeners;
    std::size_t componentsKnown = 0;
};
