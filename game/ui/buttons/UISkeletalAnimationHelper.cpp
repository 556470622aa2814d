#include "game/ui/buttons/UISkeletalAnimationHelper.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"

REGISTER(UISkeletalAnimationHelper);

static const std::string& NameOf(const OrderedMap<std::string, std::string>& names, const std::string& id) {
    auto* name = names.Find(id);
    return name ? *name : id;
}

void UISkeletalAnimationHelper::OnCreate() {
    if (startDefaultAnimation) ResetState();
}

Skeleton* UISkeletalAnimationHelper::GetSkeleton() {
    if (!skeleton) skeleton = GetInChildren<Skeleton>(true);
    if (skeleton && !std::exchange(isListening, true)) {
        skeleton->onStart.Register(this, [this](Skeleton::Entry entry) { Run(startEvents, entry); });
        skeleton->onComplete.Register(this, [this](Skeleton::Entry entry) { Run(endEvents, entry); });
    }
    return skeleton.Get();
}

void UISkeletalAnimationHelper::Run(Actions& actions, Skeleton::Entry entry) {
    if (auto action = actions.extract(entry)) action.mapped()();
}

void UISkeletalAnimationHelper::PlayAnimation(const std::string& id) {
    ClearAllEvents();
    PlayAnimation(id, false);
}

void UISkeletalAnimationHelper::PlayAnimation(const std::string& id, bool loop, Action onEnd) {
    if (auto* shown = GetSkeleton()) Keep(endEvents, shown->Play(NameOf(animations, id), loop), std::move(onEnd));
}

void UISkeletalAnimationHelper::AddAnimation(const std::string& id, float delay, Action onStart, Action onEnd, bool loop) {
    auto* shown = GetSkeleton();
    if (!shown) return;
    auto entry = shown->Queue(NameOf(animations, id), loop, delay);
    Keep(startEvents, entry, std::move(onStart));
    Keep(endEvents, entry, std::move(onEnd));
}

void UISkeletalAnimationHelper::AddActionEnd(Action onEnd) {
    if (auto* shown = GetSkeleton()) Keep(endEvents, shown->GetCurrent(), std::move(onEnd));
}

void UISkeletalAnimationHelper::CancelEndAnimation() { if (skeleton) endEvents.erase(skeleton->GetCurrent()); }
void UISkeletalAnimationHelper::ClearAllEvents() { startEvents.clear(); endEvents.clear(); }

void UISkeletalAnimationHelper::ChangeSkin(const std::string& id) {
    auto* shown = GetSkeleton();
    if (shown && !shown->SetSkin(NameOf(skins, id))) Log::Error("{} has no skin '{}'.", Describe(), id);
}

void UISkeletalAnimationHelper::ResetState() { if (auto* shown = GetSkeleton()) shown->Play(DefaultAnimation); }
