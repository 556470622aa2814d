// A mission on the season pass's page: what to do, how far the player is, its points, and a button that leads there or claims them.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "engine/ui/look/Words.h"
#include "game/core/economy/KV_DropSpawnData.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/progression/types.h"
#include "game/save/SavedValues.h"

class Element;
class KV_SkeletalButton;
class Label;
class Picture;
class SP_Mission;
class SP_MissionSave;
class SurvivorPassManager;

class UIPassMission : public Component {
public:
    Usual<SurvivorPassManager> survivorPassManager{"SurvivorPass"};
    Needed<Element> panel, rewardPanel;
    Needed<Label> amountPassPoints, missionText, progressionText;
    Needed<KV_SkeletalButton> button;
    Needed<Picture> barFill, iconPosition;
    Needed<SceneObject> claimed, contentMission, contentLock, alert;
    LocalizedString LOC_Go, LOC_Claim;
    KV_Dictionary<SP_MissionRequirement, TextWith<1, 0>> LOC_Missions;  // {0} is the goal
    SurfaceWord goPanel, claimPanel, claimedPanel, premiumReward;  // surfaces of the theme
    Usual<KV_PoolObject> passPointsDrop{"PassPoints"};
    Usual<KV_DropSpawnDataEvent> dropPassPoints;

    void Setup(const Ref<SP_Mission>&, const Saved<SP_MissionSave>&);

    FIELDS(UIPassMission, Component, survivorPassManager, panel, rewardPanel, amountPassPoints, missionText, progressionText, button, barFill,
           iconPosition, claimed, contentMission, contentLock, alert, LOC_Go, LOC_Claim, LOC_Missions, goPanel, claimPanel, claimedPanel,
           premiumReward, passPointsDrop, dropPassPoints)

private:
    void Redraw();
    void ShowLock();
    void ShowButton(SP_MissionState);
    void Claim();

    Ref<SP_Mission> mission;
    Saved<SP_MissionSave> missionSave;
};
