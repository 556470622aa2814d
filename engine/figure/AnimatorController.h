// The animation states of a figure and the transitions between them, as designers write them. Any number of Animators share one.
//
//   "AnimatorController": { "Guard": {
//     "parameters": { "Running": false, "Attack": "trigger", "AttackNumber": 0, "SpeedAttack": 1.0 },
//     "states": {
//       "Idle":   { "motion": "idle", "then": [{ "to": "Run", "when": "Running" }] },
//       "Run":    { "motion": "walk", "pace": "CurrentSpeed", "then": [{ "to": "Idle", "when": "!Running" }] },
//       "Attack": { "motion": "attack", "speedBy": "SpeedAttack", "then": [{ "to": "Idle", "after": 1 }] }
//     },
//     "any": [{ "to": "Attack", "when": "Attack and AttackNumber < 2" }]
//   } }
//
// An animator starts in the first state. A motion is a role that the figure's file fills ("walk": "shamble"), or the name of a
// movement in content/look/motions. {"like": "@Guard", "motions": {"attack": "stab"}} is the same controller with another attack.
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

/// One condition of a transition: "Running", which means that it is set, "!Running", "AttackNumber = 2" or "CurrentSpeed > 0.5".
/// In content several are joined by "and".
struct AnimatorCondition {
    enum Test { Set, NotSet, Equal, Different, Less, More };
    std::string parameter;
    Test test = Set;
    float value = 0;
    int index = -1;  // of the parameter; set by AnimatorController::OnEnable
};

struct AnimatorConditions {
    std::vector<AnimatorCondition> all;
};

template <> struct ValueIo<AnimatorParameter> {
    static void Read(AnimatorParameter&, const JsonValue&, Reader&);
    static void Write(const AnimatorParameter&, JsonWriter&, const Names&);
};
template <> struct ValueIo<AnimatorConditions> {
    static void Read(AnimatorConditions&, const JsonValue&, Reader&);
    static void Write(const AnimatorConditions&, JsonWriter&, const Names&);
};

struct AnimatorTransition {
    std::string to;
    AnimatorConditions when;
    std::optional<float> after;           // only after the state has been played so many times, such as 1 or 0.5
    float blend = 0.12f;                  // seconds that the change of pose takes
    int target = -1;
    FIELDS(AnimatorTransition, NoBase, to, when, after, blend)
};

struct AnimatorState {
    std::string motion;
    float seconds = 0;      // how long it takes; 0: as long as its motion
    float speed = 1;
    std::string speedBy;    // a parameter that multiplies the speed
    std::string pace;       // a parameter with the walking speed, in metres a second, which the steps are fitted to
    std::vector<AnimatorTransition> then;
    int hash = 0, speedIndex = -1, paceIndex = -1;
    FIELDS(AnimatorState, NoBase, motion, seconds, speed, speedBy, pace, then)
};

/// Lets a figure do several things at once: a layer only moves the joints that it names, with all that hangs on them.
struct AnimatorLayer {
    std::vector<std::string> joints;
    OrderedMap<std::string, AnimatorState> states;
    std::vector<AnimatorTransition> any;  // transitions out of every state; back into the present one only by a trigger
    FIELDS(AnimatorLayer, NoBase, joints, states, any)
};

class AnimatorController : public ConfigAsset {
public:
    OrderedMap<std::string, AnimatorParameter> parameters;
    OrderedMap<std::string, AnimatorState> states;
    std::vector<AnimatorTransition> any;
    std::vector<AnimatorLayer> layers;  // further layers, over the one of the whole body, which "states" and "any" describe
    Ref<AnimatorController> like;       // takes over everything above that isn't given here
    OrderedMap<std::string, std::string> motions;  // replaces motions of `like`, by name

    std::span<const AnimatorLayer> GetLayers() const { return all; }  // that of the whole body first
    std::size_t CountParameters() const { return all.empty() ? 0 : used.entries.size(); }
    const AnimatorParameter& GetParameter(int index) const { return used.entries[index].second; }
    int FindParameter(std::string_view name) const;
    bool HasState(std::string_view name) const;  // in any layer
    std::string SuggestState(std::string_view wrong) const;
    void FindMistakes(Mistakes&) const;

    void OnEnable() override;
    FIELDS(AnimatorController, ConfigAsset, parameters, states, any, layers, like, motions)

private:
    void TakeOver(const AnimatorController&, int depth);
    void Bind(AnimatorLayer&);
    int BindParameter(const std::string&) const;
    void CheckParameter(Mistakes&, const std::string& path, const std::string& wanted) const;
    void CheckWays(Mistakes&, const std::string& path, const std::vector<AnimatorTransition>&, const AnimatorLayer&) const;
    void CheckLayer(Mistakes&, const std::string& path, const OrderedMap<std::string, AnimatorState>&,
                    const std::vector<AnimatorTransition>& any, std::size_t layer) const;

    OrderedMap<std::string, AnimatorParameter> used;
    std::vector<AnimatorLayer> all;
};
