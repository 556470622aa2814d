// Moves the figure of its object as its controller says. Headless it runs just the same: states, times and notices are
// the game's, and only poses are left out until somebody looks. Unknown parameters are ignored.
#pragma once
#include "engine/figure/AnimatorController.h"
#include "engine/object/Component.h"

class Animator;

struct AnimatorStateInfo {
    int hash = 0;              // Animator::HashOf the state's name
    float normalizedTime = 0;  // 1 when it has been gone through once, and on from there
    float length = 1;          // seconds at the animator's own speed
    int layer = 0;
};

/// For components beside an animator that want to know what it does.
struct AnimatorListener {
    virtual void OnStateEnter(Animator&, const AnimatorStateInfo&) {}
    virtual void OnStateUpdate(Animator&, const AnimatorStateInfo&) {}
protected:
    ~AnimatorListener() = default;
};

class Animator : public Component {
public:
    Ref<AnimatorController> controller;
    float speed = 1;
    bool isUnscaled = false;  // goes on while the game is paused

    void SetTrigger(const std::string& name);
    void ResetTrigger(const std::string& name);
    void SetBool(const std::string& name, bool);
    void SetInteger(const std::string& name, int);
    void SetFloat(const std::string& name, float);
    bool GetBool(const std::string& name) const { return GetFloat(name) != 0; }
    int GetInteger(const std::string& name) const { return int(GetFloat(name)); }
    float GetFloat(const std::string& name) const;

    void SetSpeed(float to) { speed = to; }
    void SetUnscaled(bool isOn) { isUnscaled = isOn; }
    /// Begins afresh, with the new controller's own parameters.
    void SetController(const Ref<AnimatorController>&);

    void Play(const std::string& state, int layer = 0, float normalizedTime = 0);  // at once, without a blend
    AnimatorStateInfo GetState(int layer = 0) const;
    bool IsIn(std::string_view state, int layer = 0) const { return GetState(layer).hash == HashOf(state); }
    static int HashOf(std::string_view stateName);

    FIELDS(Animator, Component, controller, speed, isUnscaled)
    OPERATIONS(Animator, SetTrigger, ResetTrigger, SetBool, SetInteger, SetFloat, SetSpeed, SetUnscaled, SetController, Play)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
};
