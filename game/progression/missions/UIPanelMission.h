// One mission of the list: what to do, how far the player is, what it pays, and a button that leads there or claims the reward.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/text/Texts.h"
#include "engine/ui/look/Words.h"
#include "game/progression/types.h"

class Element;
class KV_MissionProgress;
class KV_MissionsManagerSO;
class KV_SkeletalButton;
class Label;
class Picture;

class UIPanelMission : public Component {
public:
    HapticType vibrationFeedback = HapticType::MediumImpact;
    Needed<Label> missionText, missionProgressText, missionRewardText;
    Needed<Picture> progressFill, iconReward;
    Needed<Element> panel;
    SurfaceWord panelNormal, panelCompleted, progressBar, completedBar;  // surfaces of the theme
    Needed<KV_SkeletalButton> buttonClaim;
    Needed<SceneObject> alert, panelClaimed;
    LocalizedString completedText, claimText, goText;

    void Setup(const Ref<KV_MissionsManagerSO>&, const Ref<KV_MissionProgress>&);
    void RefreshPosition();
    bool IsRV() const;  // claiming it costs a coupon or a video
    KV_MissionStatus GetStatus() const;

    FIELDS(UIPanelMission, Component, vibrationFeedback, missionText, missionProgressText, missionRewardText, progressFill, iconReward,
           panel, panelNormal, panelCompleted, progressBar, completedBar, buttonClaim, alert, panelClaimed, completedText, claimText, goText)

private:
    void UpdateVisual();
    void UpdateProgress();
    void UpdateButtonVisual();
    void ShowWayToClaim();
    void OnClickGo();
    void OnClickClaim();

    Ref<KV_MissionsManagerSO> missionManager;
    Ref<KV_MissionProgress> missionProgress;
};
