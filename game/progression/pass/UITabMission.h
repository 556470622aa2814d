// The page of the season pass with the missions of the day.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"

class Label;
class ScrollView;
class SP_Missions;
class SurvivorPassManager;

class UITabMission : public Component {
public:
    Usual<SurvivorPassManager> survivorPassManager{"SurvivorPass"};
    Usual<SP_Missions> missions{"PassMissions"};
    // Copied once for each mission of the day; it must carry a UIPassMission, which Build sets up.
    Needed<Template> templateMission;
    // Each Build destroys the children of this object, so nothing lasting may be put into it.
    Needed<SceneObject> content;
    Needed<ScrollView> scrollView;
    Needed<Label> survivorMissionsPassEndText;
    TextWith<1> LOC_MissionsEnd;

    FIELDS(UITabMission, Component, survivorPassManager, missions, templateMission, content, scrollView, survivorMissionsPassEndText, LOC_MissionsEnd)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void Build();
    // Paces only the countdown text; the rows follow the pass's events.
    Interval cont = Interval::FromNowOn(0.5f);
};
