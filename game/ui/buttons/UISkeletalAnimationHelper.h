// Plays animations of an interface skeleton by short names: helper->PlayAnimation("Pressed"). A name that is not listed is the
// animation's own. A callback belongs to the animation of one call, and is called once, at its beginning or end.
#pragma once
#include "engine/ui/motion/Skeleton.h"
#include <functional>
#include <map>

class UISkeletalAnimationHelper : public Component {
public:
    using Action = std::function<void()>;

    Ref<Skeleton> skeleton;  // default: the object's own, or one below it
    bool startDefaultAnimation = false;
    std::string DefaultAnimation;
    OrderedMap<std::string, std::string> animations, skins;  // by the names that callers use

    /// Plays an animation at once. Callbacks that wait for the end of an earlier one are never called.
    void PlayAnimation(const std::string& id);
    void PlayAnimation(const std::string& id, bool loop, Action onEnd = {});
    void PlayAnimationLoop(const std::string& id) { PlayAnimation(id, true); }
    /// Plays an animation after those that were asked for before.
    void AddAnimation(const std::string& id, Action onEnd = {}) { AddAnimation(id, 0, {}, std::move(onEnd)); }
    void AddAnimationLoop(const std::string& id) { AddAnimation(id, 0, {}, {}, true); }
    void AddAnimation(const std::string& id, float delay, Action onStart, Action onEnd, bool loop = false);
    /// Calls onEnd at the end of the animation that plays now.
    void AddActionEnd(Action onEnd);
    void CancelEndAnimation();
    void ClearAllEvents();

    void ChangeSkin(const std::string& id);
    void ResetState();

    FIELDS(UISkeletalAnimationHelper, Component, skeleton, startDefaultAnimation, DefaultAnimation, animations, skins)
    OPERATIONS(UISkeletalAnimationHelper, PlayAnimationLoop, ChangeSkin, ResetState)

protected:
    void OnCreate() override;

private:
    using Actions = std::map<Skeleton::Entry, Action>;
    Skeleton* GetSkeleton();
    static void Run(Actions&, Skeleton::Entry);
    static void Keep(Actions& actions, Skeleton::Entry entry, Action action) { if (entry && action) actions[entry] = std::move(action); }

    Actions startEvents, endEvents;
    bool isListening = false;
};
