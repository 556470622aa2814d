#include "game/services/offerwall/RewardCenterButton.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/services/offers/RewardCenter.h"
#include "engine/system/Log.h"
#include "engine/ui/Element.h"
#include "engine/view/Screen.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(RewardCenter_ButtonShowManager);
REGISTER(RewardCenter_GamePauseManager);

// ---- the button

void RewardCenter_ButtonShowManager::OnEnable() {
    Statics<Screen>().onResize.Register(this, &RewardCenter_ButtonShowManager::PlaceAnew);
    ShowButton();
}
void RewardCenter_ButtonShowManager::OnDisable() {
    Statics<Screen>().onResize.Unregister(this, &RewardCenter_ButtonShowManager::PlaceAnew);
    HideButton();
}

void RewardCenter_ButtonShowManager::ShowButton() {
    StopRoutine(showing);
    if (!Statics<RewardCenter>().IsButtonVisible() && GetObject().IsActive()) showing = StartRoutine(Show());
}
void RewardCenter_ButtonShowManager::HideButton() { Statics<RewardCenter>().HideButton(); }

void RewardCenter_ButtonShowManager::PlaceAnew() {
    initializedPosition = false;
    HideButton();
    ShowButton();
}

Routine RewardCenter_ButtonShowManager::Show() {
    if (delay > 0) co_await RealSeconds{double(delay)};
    co_await EndOfFrame{};
    if (!std::exchange(initializedPosition, true)) positionButton = GetBottomLeftNormalized(rcPositionReference.Get()) + Vector2(xOffset, yOffset);
    Statics<RewardCenter>().ShowButton(positionButton, sortOrder);
}

Vector2 RewardCenter_ButtonShowManager::GetBottomLeftNormalized(const Element* element) {
    if (!element) return Vector2(0);
    Rect rect = element->GetRect();
    return Vector2(rect.x, rect.y) / Screen::GetSize();
}

// ---- the pause

void RewardCenter_GamePauseManager::OnFirstFrame() {
    RewardCenterScreen_isShowing->onChange.Register(this, [this](bool now) { SetPauseManager(now, RewardCenterScreen_isShowing->GetPrevious()); });
}

void RewardCenter_GamePauseManager::SetPauseManager(bool now, bool before) {
    if (now == before) return;
    if (auto center = Statics<RewardCenter>().GetObject()) PauseManager::PauseGame(*center, now);
    else Log::Error("{}", now ? "Error on RESUME due a Rewarded Center Screen Opened!!!" : "Error on PAUSE due a Rewarded Center Screen Closed!!!");
}
