// What every level of the camp brings, and how far the player is.
#pragma once
#include "engine/text/Texts.h"
#include "game/camp/screens/UICampWindow.h"

class CampLevel;
class Element;
class Label;
class Picture;
class RowList;

/// A level in the list.
class UICampPanelReward : public Component {
public:
    Usual<::CampLevel> campLevel;
    Needed<Label> levelText, bonusText, amountText;
    Needed<Picture> iconReward;
    Needed<Element> panelImage;
    Needed<SceneObject> check, current;  // it was reached; it is where the camp stands
    std::string panelIdle{"slip"}, panelCurrent{"slipReady"}, panelCollected{"slip"};  // surfaces

    void Setup(int level);

    FIELDS(UICampPanelReward, Component, campLevel, levelText, bonusText, amountText, iconReward, panelImage, check, current, panelIdle, panelCurrent,
           panelCollected)
};

class UICampRewards : public UICampWindow {
public:
    Usual<::CampLevel> campLevel;
    Needed<RowList> levels;
    Needed<Label> bonusText;  // of all that adds to the production
    LocalizedString bonusLocalized{"camp.AllYield"};
    Usual<SharedVoidEvent> openCampRewards;

    FIELDS(UICampRewards, UICampWindow, campLevel, levels, bonusText, bonusLocalized, openCampRewards)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;

private:
    void ScrollToLevel();
};
