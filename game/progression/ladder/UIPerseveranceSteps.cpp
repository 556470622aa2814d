/*
 * Runs the ladder's window and the button that leads to it. The window reports its opening and
 * closing to analytics and refreshes the countdown each frame while open. The button follows the
 * manager's lock and updates its own countdown at intervals.
 */
#include "game/progression/ladder/UIPerseveranceSteps.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/analytics/IAPResourceInfoTrackSO.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/ladder/PerseveranceManager.h"

REGISTER(UIPerseveranceSteps);
REGISTER(UIButtonPerseveranceSteps);

static constexpr const char* products = "perseverance_step_3, perseverance_step_6, perseverance_step_9";

void UIPerseveranceSteps::OnOpen() {
    // Starts from zero at each opening, so that OnClose reports the length of this visit alone.
    cont = 0;
    AssetsBox::i()->offerTracker->SendIAPShow("perseverance_popup", "pack", "popup", products);
    scrollRect->ScrollToTop();
    UIGenericWindow::OnOpen();
}

void UIPerseveranceSteps::OnClose() {
    AssetsBox::i()->offerTracker->SendIAPClose("perseverance_popup", "pack", "popup", products, cont);
    UIGenericWindow::OnClose();
}

void UIPerseveranceSteps::OnFrame() {
    CloseIfUnused();
    cont += Time::UnscaledDelta();
    if (IsOpen()) refreshTimeText->SetText(Utility::ShortTime(perseveranceManager->GetTimeLeft().TotalSeconds()));
}

void UIButtonPerseveranceSteps::OnFirstFrame() {
    perseveranceManager->OnUnlock.Register(this, &UIButtonPerseveranceSteps::ShowButton);
    // Covers a ladder that is open already, for which OnUnlock may not come.
    ShowButton();
}

void UIButtonPerseveranceSteps::ShowButton() { button->SetActive(perseveranceManager->Unlocked()); }

void UIButtonPerseveranceSteps::OnFrame() {
    if (!refreshTime || !button->IsActive() || !cont.IsDue()) return;
    TimeSpan left = perseveranceManager->GetTimeLeft();
    // With 5 hours 40 minutes left, only the 5 hours are shown; with 40 minutes left, the time
    // stays whole. From one day up, the next line uses the short form of the full time instead.
    TimeSpan shown = left.Hours() > 0 ? TimeSpan::FromHours(left.Hours()) : left;
    refreshTime->SetText(left.Days() > 0 ? Utility::ShortTime(left.TotalSeconds()) : GameBoxHelper::SimpleTimeText(shown));
}
