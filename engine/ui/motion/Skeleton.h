// Animates buttons and figures of the interface: their parts move, turn, grow and fade along named animations. Screens wait for
// the start and end of animations, so these take the same time without a window.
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

/// How one part moves: curves over the seconds of the animation. Without a curve a value stays at rest.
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
    OrderedMap<std::string, OrderedMap<std::string, std::string>> skins;  // the look of each part (SkeletonPart::SetLook), by skin and part
    FIELDS(SkeletonData, ConfigAsset, animations, skins)
};

/// Plays one animation at a time; others can be queued behind it.
class Skeleton : public Component {
public:
    /// Identifies one call of Play or Queue; 0 is none.
    using Entry = std::uint32_t;

    Ref<SkeletonData> data;
    std::string skin;
    std::string startingAnimation;
    bool startingLoops = false;
    bool isUnscaled = true;  // keeps playing while the game is paused

    void FindMistakes(Mistakes&) const;

    // Both return 0 if `data` has no such animation.
    Entry Play(const std::string& animation, bool loops = false);  // starts at once, and clears the queue
    /// Plays the animation `delay` seconds after the end of the one before it; a looping one ends with its present round.
    Entry Queue(const std::string& animation, bool loops = false, float delay = 0);

    /// Raised in the next frame at the earliest, so that the caller of Play can still register.
    Event<Entry> onStart;
    Event<Entry> onComplete;  // for a looping animation at the end of each round

    Entry GetCurrent() const { return current.entry; }  // also after the animation's end, until another one starts

    bool SetSkin(const std::string& name);  // false, and no change, if `data` has no such skin
    SkeletonPose GetPose(const std::string& part) const;

    static void StepAll();  // called by the application each frame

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
    struct Place {  // the object that shows a part
        std::string part;
        Ref<SceneObject> object;
        SkeletonPart* shower = nullptr;
        Vector3 at{0}, degrees{0}, scale{1};  // of the object at rest
        const SkeletonAnimation* animation = nullptr;  // the animation that `track` belongs to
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
    float time = 0;        // since the present animation started
    float nextAt = 0;      // the `time` at which the first of `waiting` starts
    bool isStartTold = false;
    int roundsTold = 0;
    Entry latest = 0;
    std::vector<Place> places;
};
