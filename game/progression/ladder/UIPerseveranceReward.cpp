/*
 * Shows one step of the ladder and passes the player's taps to the manager. It stores no state of
 * its own: UpdateVisual asks the manager whether the step is completed or current, and runs again
 * after each step taken and each new cycle. The three buttons share one place in the logic, as the
 * step's action decides which of them may be seen.
 */
#include "game/progression/ladder/UIPerseveranceReward.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/progression/ladder/PerseveranceManager.h"
#include "game/progression/ladder/PerseveranceSteps.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIArrowPerseverance);
REGISTER(UIPerseveranceReward);

void UIArrowPerseverance::Show(const Ref<SceneObject>& shown) {
    for (auto& arrow : {lockedArrow, unlockedArrow, lockedCollected}) arrow->SetActive(arrow == shown);
}
void UIArrowPerseverance::SetLocked(bool isLocked) { Show(isLocked ? lockedArrow : unlockedArrow); }
void UIArrowPerseverance::SetCompleted() { Show(lockedCollected); }

/// Updates the amount whenever the window opens, since it grows with the player's level.
void UIPerseveranceReward::OnEnable() {
    icon->SetIcon(step->GetReward().GetIcon());
    rewardValue->SetText(step->GetReward().GetAmountText());
}

void UIPerseveranceReward::OnFirstFrame() {
    button->SetupOnClick([this] { perseveranceManager->ReceiveRewardStep(step, &icon->GetObject()); });
    buttonRV->request = step->RewardRequest;
    // The callback holds the manager, the step and the icon's object instead of this component,
    // because the answer may come after a video.
    buttonRV->Setup([manager = Ref<PerseveranceManager>(perseveranceManager), step = Ref<PerseveranceSteps>(step),
                     from = Ref(&icon->GetObject())](UICouponOrVideo::Offer paid) {
        // A new cycle may begin during the video. ReceiveRewardStep would then refuse the step,
        // while this call still pays it.
        manager->ReceivePaidStep(step, from, paid == UICouponOrVideo::Offer::Coupons);
    });
    if (step->IAPItem) buttonIAP->SetProduct(step->IAPItem);
    for (auto* one : {button->Get<Button>(), buttonRV->Get<Button>(), buttonIAP->Get<Button>()})
        one->onClickDisabled.Register(this, &UIPerseveranceReward::TellWhatComesFirst);
    perseveranceManager->OnRefresh.Register(this, &UIPerseveranceReward::UpdateVisual);
    // Taking one step also opens the next, so each row listens to the whole ladder and not just to
    // its own button.
    perseveranceManager->OnCompleteStep.Register(this, &UIPerseveranceReward::UpdateVisual);
    UpdateVisual();
}

void UIPerseveranceReward::UpdateVisual() {
    using Action = PerseveranceSteps::ActionType;
    // With two steps taken, the rows at 0 and 1 are completed, the row at 2 is current, and the
    // row at 3 is neither, thus locked.
    bool isCompleted = perseveranceManager->IsCompleted(step), isCurrent = perseveranceManager->IsCurrent(step);
    panel->SetSurface(isCompleted ? collectedPanel : isCurrent ? unlockedPanel : lockedPanel);
    icon->SetGrey(isCompleted);
    completed->SetActive(isCompleted);
    button->SetActive(!isCompleted && step->Action == Action::FreeClaim);
    // A locked step keeps its button in sight but disabled; a tap on it then leads to
    // TellWhatComesFirst.
    button->SetInteractable(isCurrent);
    buttonRV->GetObject().SetActive(!isCompleted && step->Action == Action::RV);
    buttonRV->SetUseful(isCurrent);
    buttonIAP->SetActive(!isCompleted && step->Action == Action::IAP);
    buttonIAP->SetInteractable(isCurrent);
    ShowArrow(isCompleted, isCurrent);
}

void UIPerseveranceReward::ShowArrow(bool isCompleted, bool isCurrent) const {
    auto* arrow = GetObject().GetInChildren<UIArrowPerseverance>(true);
    if (!arrow) return;
    isCompleted ? arrow->SetCompleted() : arrow->SetLocked(!isCurrent);
}

void UIPerseveranceReward::TellWhatComesFirst() {
    // A disabled button on the current step gives no warning here, since no earlier step is in the
    // way.
    if (!perseveranceManager->IsUnlocked(step)) UIWarnings::ShowWarn("ladder.OneByOne"_text.Get());
}
