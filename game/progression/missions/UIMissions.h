// A page of the missions section, for the daily or the weekly set: the list of missions, with those to claim on top, and above it
// the ladder of rewards that claims climb.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "game/ui/tabs/Tab.h"

class KV_MissionsManagerSO;
class Label;
class Picture;
class ScrollView;
class UIAccumulationReward;
class UIPanelMission;

class UIMissions : public Tab {
public:
    Needed<KV_MissionsManagerSO> missionsManager;
    Needed<ScrollView> scrollRect;
    Needed<Label> dailyMissionProgression, resetText, accumulationText;
    Needed<Picture> progressBar;
    Needed<Template> templateAccumulation, templateMission;
    Needed<SceneObject> contentAccumulation, contentMissions;
    TextWith<3> totalMissionsLocalized;
    TextWith<2> LOC_FirstOnes = "missions.FirstOnes"_text;  // in the first set, without a total of earlier ones
    TextWith<1> resetLocalized;

    void Initialize();
    void ScrollToTop();

    FIELDS(UIMissions, Tab, missionsManager, scrollRect, dailyMissionProgression, resetText, accumulationText, progressBar, templateAccumulation,
           templateMission, contentAccumulation, contentMissions, totalMissionsLocalized, LOC_FirstOnes, resetLocalized)
    OPERATIONS(UIMissions, ScrollToTop)

protected:
    void OnTabStart() override;
    void OnOpen() override;
    void OnClose() override;
    void OnFrame() override;

private:
    void OnNewDay();
    void UpdateOnClaim();
    float GetLadderFill() const;
    void ShowTime();

    std::vector<Ref<UIAccumulationReward>> uiAccumulations;
    std::vector<Ref<UIPanelMission>> panelMissions;
    bool initialized = false;
    Interval cont{0.5f};
};
