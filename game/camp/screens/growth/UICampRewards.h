// The window that lists all levels of the camp: what each brings, and which one the camp has reached.
#pragma once
#include "engine/text/Texts.h"
#include "engine/ui/look/Words.h"
#include "game/camp/screens/UICampWindow.h"

class Element;
class Label;
class Picture;
class RowList;

/// A level in the list.
class UICampPanelReward : public Component {
public:
    Needed<Label> levelText, bonusText, amountText;
    Needed<Picture> iconReward;
    Needed<Element> panelImage;
    Needed<SceneObject> check, current;  // the level was reached; it is the present one
    SurfaceWord panelIdle{"slip"}, panelCurrent{"slipReady"}, panelCollected{"slip"};  // surfaces

    void Setup(int level);

    FIELDS(UICampPanelReward, Component, levelText, bonusText, amountText, iconReward, panelImage, check, current, panelIdle, panelCurrent,
           panelCollected)
};

class UICampRewards : public UICampWindow {
public:
    Needed<RowList> levels;
    Needed<Label> bonusText;  // on the production, of camp and structures together
    TextWith<1> bonusLocalized = "camp.WholeYield"_text;

    FIELDS(UICampRewards, UICampWindow, levels, bonusText, bonusLocalized)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;

private:
    void ScrollToLevel();
};
