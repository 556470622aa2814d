// The window with today's resources of a subscription. It opens by itself when they can be claimed, and grants them once.
#pragma once
#include "engine/time/Tween.h"
#include "game/store/VIPReward.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;
class Template;

/// One of the resources.
class UIVIPResource : public Component {
public:
    Needed<Picture> icon;
    Needed<Label> amount;

    void Setup(const Reward&);

    FIELDS(UIVIPResource, Component, icon, amount)
};

class UIVIPDailyResource : public UIGenericWindow {
public:
    Needed<Template> resource;                           // with a UIVIPResource
    Usual<VIPReward> silverDaily, goldDaily;  // goldDaily also applies to the tiers above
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
