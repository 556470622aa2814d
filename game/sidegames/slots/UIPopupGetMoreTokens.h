// Where tokens for the slot machine come from: missions of the day, a coupon or a video, and the store.
#pragma once
#include "game/ui/windows/UIGenericWindow.h"

class KV_MissionProgress;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;
class UICouponOrVideo;

/// One of today's missions.
class UISlotMachineMission : public Component {
public:
    Needed<Label> misionText, amountReward, progressText;
    Needed<Picture> barProgress;
    Needed<KV_SkeletalButton> claimButton;
    Needed<SceneObject> claimed;
    Ref<KV_SoundSet> SFX_TokenPlus;

    void Setup(KV_MissionProgress&);
    FIELDS(UISlotMachineMission, Component, misionText, amountReward, progressText, barProgress, claimButton, claimed, SFX_TokenPlus)
};

class UIPopupGetMoreTokens : public UIGenericWindow {
public:
    std::vector<Needed<UISlotMachineMission>> missions;
    Needed<UICouponOrVideo> collectRVToken;
    Needed<Label> rechargeTimeText, amountTokens;

    FIELDS(UIPopupGetMoreTokens, UIGenericWindow, missions, collectRVToken, rechargeTimeText, amountTokens)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    void UpdateVisual();
};
