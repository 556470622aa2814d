// What a subscription pays today. It opens by itself when something waits, and pays once.
#pragma once
#include "engine/time/Tween.h"
#include "game/store/VIPReward.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;
class Template;

/// One of them.
class UIVIPResource : public Component {
public:
    Needed<Picture> icon;
    Needed<Label> amount;

    void Setup(const Reward&);

    FIELDS(UIVIPResource, Component, icon, amount)
};

class UIVIPDailyResource : public UIGenericWindow {
public:
    Needed<Template> resource;                           // shows one
    Usual<VIPReward> silverDaily, goldDaily;  // the latter for the tiers that have it
    Needed<SceneObject> contentResources;
    Needed<KV_SkeletalButton> collectButton;
    Ref<KV_SoundSet> claimSFX;

    FIELDS(UIVIPDailyResource, UIGenericWindow, resource, silverDaily, goldDaily, contentResources, collectButton, claimSFX)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void AskForABreak(bool isWaiting);
    void ShowWhenDue();
    bool IsBig() const;

    std::vector<Ref<UIVIPResource>> refResources;
};
