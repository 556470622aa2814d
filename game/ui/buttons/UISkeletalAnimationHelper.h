// Drives a skeleton of the interface by short names: helper->PlayAnimation("Pressed"). A name that is not listed is the
// animation's own. Callbacks wait for the beginning or the end of one call's animation, once.
#pragma once
#include "engine/ui/motion/Skeleton.h"
#include <functional>
#include <map>

class UISkeletalAnimationHelper : public Component {
public:
    using Action = std::function<void()>;

    Ref<Skeleton> skeleton;  // its own, if nobody says
    bool startDefaultAnimation = false;
    std::string DefaultAnimation;
    OrderedMap<std::string, std::string> animations, skins;  // by what callers say

    /// Plays it at once. Whoever waited for an older one no longer does.
    void PlayAnimation(const std::string& id);
    void PlayAnimation(const std::string& id, bool loop, Action onEnd = {});
    void PlayAnimationLoop(const std::string& id) { PlayAnimation(id, true); }
    /// Plays it after those before it.
    void AddAnimation(const std::string& id, Action onEnd = {}) { AddAnimation(id, 0, {}, std::move(onEnd)); }
    void AddAnimationLoop(const std::string& id) { AddAnimation(id, 0, {}, {}, true); }
    void AddAnimation(const std::string& id, float delay, Action onStart, Action onEnd, bool loop = false);
    /// Is called at the end of what plays now.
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
