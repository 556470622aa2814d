// The window of the expeditions' diaries: a book with two pages, current and past expeditions (UIDiariesOverview) and statistics
// (UIDiariesStatistics). It opens on the first.
#pragma once
#include "game/camp/screens/UICampWindow.h"

class Button;
class ScrollView;
class Toggle;

class UIExpeditionDiaries : public UICampWindow {
public:
    Needed<ScrollView> scrollRect;
    float tabOpenPosY = 0, tabClosePosY = 48;  // heights of the bookmark of the page shown, and of the other
    Needed<Button> overviewButton, statisticsButton;
    Needed<Toggle> overviewTab, statisticsTab;  // the bookmarks' looks
    Needed<SceneObject> overviewPanel, statisticsPanel;
    Needed<SharedVoidEvent> openEvent;

    void OpenOverview() { SetPage(true, secondsToTurn); }
    void OpenStatistics() { SetPage(false, secondsToTurn); }

    FIELDS(UIExpeditionDiaries, UICampWindow, scrollRect, tabOpenPosY, tabClosePosY, overviewButton, statisticsButton, overviewTab,
           statisticsTab, overviewPanel, statisticsPanel, openEvent)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;

private:
    static constexpr float secondsToTurn = 0.2f;
    void SetPage(bool isOverview, float seconds);
    void MoveTab(Toggle&, bool isOpen, float seconds);

    bool overviewPage = true;
};
