// The diaries of the expeditions: a book with two pages, what goes on and went on, and what all of it came to. It opens on the first.
#pragma once
#include "game/camp/screens/UICampWindow.h"

class Button;
class ScrollView;
class Toggle;

class UIExpeditionDiaries : public UICampWindow {
public:
    Needed<ScrollView> scrollRect;
    float tabOpenPosY = 0, tabClosePosY = 48;  // of the bookmarks: that of the page shown hangs lower
    Needed<Button> overviewButton, statisticsButton;
    Needed<Toggle> overviewTab, statisticsTab;  // the same bookmarks, as they look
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
