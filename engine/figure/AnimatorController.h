// What a figure does, and when it does something else: designers write it, any number of animators share it.
//
//   "AnimatorController": { "Guard": {
//     "parameters": { "Running": false, "Attack": "trigger", "AttackNumber": 0, "SpeedAttack": 1.0 },
//     "states": {
//       "Idle":   { "motion": "idle", "then": [{ "to": "Run", "when": "Running" }] },
//       "Run":    { "motion": "walk", "pace": "CurrentSpeed", "then": [{ "to": "Idle", "when": "!Running" }] },
//       "Attack": { "motion": "attack", "speedBy": "SpeedAttack", "then": [{ "to": "Idle", "after": 1 }] }
//     },
//     "any": [{ "to": "Attack", "when": ["Attack", "AttackNumber < 2"] }]
//   } }
//
// The first state is where it begins. A motion is a role that the figure's file fills ("walk": "shamble").
#pragma once
#include "engine/object/ConfigAsset.h"
#include <optional>
#include <span>

class JsonValue;
class JsonWriter;
class Names;
class Reader;
template <class T> struct ValueIo;

struct AnimatorParameter {
    enum Kind { Bool, Whole, Number, Trigger };  // false, 0, 0.5 or "trigger" in data
    Kind kind = Bool;
    float value = 0;
};

/// "Running", "!Running", "AttackNumber = 2", "CurrentSpeed > 0.5": a parameter by itself means that it is set.
struct AnimatorCondition {
    enum Test { Set, NotSet, Equal, Different, Less, More };
    std::string parameter;
    Test test = Set;
    float value = 0;
    int index = -1;  // of the parameter, once the controller is complete
};

template <> struct ValueIo<AnimatorParameter> {
    static void Read(AnimatorParameter&, const JsonValue&, Reader&);
    static void Write(const AnimatorParameter&, JsonWriter&, const Names&);
};
template <> struct ValueIo<AnimatorCondition> {
    static void Read(AnimatorCondition&, const JsonValue&, Reader&);
    static void Write(const AnimatorCondition&, JsonWriter&, const Names&);
};

struct AnimatorTransition {
    std::string to;
    std::vector<AnimatorCondition> when;  // all of them
    std::optional<float> after;           // not before the state has been gone through so many times
    float blend = 0.12f;                  // seconds from one pose into the other
    int target = -1;
    FIELDS(AnimatorTransition, NoBase, to, when, after, blend)
};

struct AnimatorState {
    std::string motion;
    float seconds = 0;      // how long it takes, where that is not left to the motion
    float speed = 1;
    std::string speedBy;    // a parameter that multiplies the speed
    std::string pace;       // a parameter in metres a second: the steps fit the way gone
    std::vector<AnimatorTransition> then;
    int hash = 0, speedIndex = -1, paceIndex = -1;
    FIELDS(AnimatorState, NoBase, motion, seconds, speed, speedBy, pace, then)
};

/// A body can do several things at once: a layer moves the joints that it names, with all that hangs on them.
struct AnimatorLayer {
    std::vector<std::string> joints;
    OrderedMap<std::string, AnimatorState> states;
    std::vector<AnimatorTransition> any;  // out of every state but their own target
    FIELDS(AnimatorLayer, NoBase, joints, states, any)
};

class AnimatorController : public ConfigAsset {
public:
    OrderedMap<std::string, AnimatorParameter> parameters;
    OrderedMap<std::string, AnimatorState> states;
    std::vector<AnimatorTransition> any;
    std::vector<AnimatorLayer> layers;  // over the whole body, which "states" and "any" move

    std::span<const AnimatorLayer> GetLayers() const { return all; }  // the whole body's first
    int FindParameter(std::string_view name) const;

    void OnEnable() override;
    FIELDS(AnimatorController, ConfigAsset, parameters, states, any, layers)

private:
    std::vector<AnimatorLayer> all;
};
