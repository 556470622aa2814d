// Animated buttons and figures of the interface: parts that move, turn, grow and fade along named animations. Screens wait
// for their beginnings and ends, so they keep their time with or without a window.
//
//   "SkeletonData": {"Button": {
//     "animations": {"Pressed": {"seconds": 0.2, "parts": {"Face": {"y": [[0, 0], [0.05, -8], [0.2, 0]]}}}},
//     "skins": {"GreenNormal": {"Face": "Green"}}}}
#pragma once
#include "engine/object/Component.h"
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "engine/time/Ease.h"
#include "engine/ui/motion/SkeletonPart.h"

/// Curves over the seconds of the animation. What has none stays at rest.
struct SkeletonTrack {
    Curve x, y, turn, scale, width, height, alpha;
    SkeletonPose At(float seconds) const;
    FIELDS(SkeletonTrack, NoBase, x, y, turn, scale, width, height, alpha)
};

struct SkeletonAnimation {
    float seconds = 0;
    OrderedMap<std::string, SkeletonTrack> parts;
    FIELDS(SkeletonAnimation, NoBase, seconds, parts)
};

class SkeletonData : public ConfigAsset {
public:
    OrderedMap<std::string, SkeletonAnimation> animations;
    OrderedMap<std::string, OrderedMap<std::string, std::string>> skins;  // by skin and part: its look
    FIELDS(SkeletonData, ConfigAsset, animations, skins)
};

/// Plays one animation at a time; others may wait for their turn.
class Skeleton : public Component {
public:
    /// One call of Play or Queue. 0 is none.
    using Entry = std::uint32_t;

    Ref<SkeletonData> data;
    std::string skin;
    std::string startingAnimation;
    bool startingLoops = false;
    bool isUnscaled = true;  // goes on while the game is paused

    void FindMistakes(Mistakes&) const;

    // Both answer with none for an animation that the data lack.
    Entry Play(const std::string& animation, bool loops = false);  // at once, and nothing waits any more
    /// The animation follows the one before it, so many seconds later; a looping one ends with its present round.
    Entry Queue(const std::string& animation, bool loops = false, float delay = 0);

    /// Told on the next frame at the earliest, so that whoever made the call can still register.
    Event<Entry> onStart;
    Event<Entry> onComplete;  // a looping one tells it at the end of each round

    Entry GetCurrent() const { return current.entry; }  // also after its end, until another one begins

    bool SetSkin(const std::string& name);  // false, and no change, for one that the data lack
    SkeletonPose GetPose(const std::string& part) const;

    static void StepAll();  // the application's

    FIELDS(Skeleton, Component, data, skin, startingAnimation, startingLoops, isUnscaled)
    OPERATIONS(Skeleton, Play, Queue, SetSkin)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Run {
        Entry entry = 0;
        std::string name;
        const SkeletonAnimation* animation = nullptr;
        bool loops = false;
        float delay = 0;
    };
    struct Place {  // where a part is shown
        std::string part;
        Ref<SceneObject> object;
        SkeletonPart* shower = nullptr;
        Vector3 at{0}, degrees{0}, scale{1};  // at rest
        const SkeletonAnimation* animation = nullptr;  // whose track it follows
        const SkeletonTrack* track = nullptr;
    };
    Run MakeRun(const std::string& animation, bool loops, float delay);
    void Begin(Run, float time);
    void PlanNext();
    void Step(float seconds);
    bool TellAll();
    void FindPlaces();
    SkeletonPose GetPose(const SkeletonTrack*) const;
    void ShowPose();
    void ShowSkin();

    Run current;
    std::vector<Run> waiting;
    float time = 0;        // since the present one began
    float nextAt = 0;      // when the first that waits takes over
    bool isStartTold = false;
    int roundsTold = 0;
    Entry latest = 0;
    std::vector<Place> places;
};
