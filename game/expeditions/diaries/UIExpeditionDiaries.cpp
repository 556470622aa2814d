/*
 * Turns between two panels that share one scroll view. Both buttons and the opening of the window
 * end in SetPage, which sets the panels, the bookmarks and the scroll position together, so they
 * can't disagree.
 */
#include "game/expeditions/diaries/UIExpeditionDiaries.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/expeditions/ExpeditionsBoard.h"

REGISTER(UIExpeditionDiaries);

void UIExpeditionDiaries::OnFirstFrame() {
    UICampWindow::OnFirstFrame();
    openEvent->Register(this, &UIExpeditionDiaries::Open);
    TheExpeditions().closeDiaries->Register(this, [this] { if (IsOpen()) Close(); });
    // A tap on the page already shown does nothing, so it doesn't scroll back to the top.
    overviewButton->onClick.Register(this, [this] { if (!overviewPage) OpenOverview(); });
    statisticsButton->onClick.Register(this, [this] { if (overviewPage) OpenStatistics(); });
}

void UIExpeditionDiaries::OnOpen() {
    SetPage(true, 0);
}

void UIExpeditionDiaries::SetPage(bool isOverview, float seconds) {
    overviewPage = isOverview;
    overviewPanel->SetActive(isOverview);
    statisticsPanel->SetActive(!isOverview);
    MoveTab(*overviewTab, isOverview, seconds);
    MoveTab(*statisticsTab, !isOverview, seconds);
    scrollRect->ScrollToTop();
}

void UIExpeditionDiaries::MoveTab(Toggle& tab, bool isOpen, float seconds) {
    Element& bookmark = *Element::Of(tab.GetObject());
    Vector2 place{0, isOpen ? tabOpenPosY : tabClosePosY};
    tab.SetSilently(isOpen);
    // After two quick taps the first slide may still run and would pull the bookmark to its old
    // height.
    Tween::KillAll(&bookmark.GetObject());
    if (seconds > 0) ElementTween::Slide(bookmark, place, seconds, Clock::Real);
    else bookmark.SetAnchoredPosition(place);
}
