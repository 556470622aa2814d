/*
 * Joins one section's TabData to its button in the bar. A tap goes to the TabGroup, which answers
 * with Select(), Unselect() or OnClickLocked(); the first two play a movement and open or close
 * the data, the last only warns. While a movement plays, canClick is false and taps are dropped.
 * ResetState() sets the resting look according to the lock.
 */
#include "game/ui/tabs/TabButton.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include "game/ui/buttons/UISkeletalAnimationHelper.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabGroup.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(TabButton);

void TabButton::OnFirstFrame() {
    tabGroup = GetInParents<TabGroup>();
    if (uIAlert) tabData->Alert.empty() ? uIAlert->ResetAlert() : uIAlert->Setup(tabData->Alert);
    Get<Button>()->onClick.Register(this, [this] { if (canClick) tabGroup->OnTabSelected(this); });
    tabGroup->Subscribe(this);
    tabData->Initialize();
    // Initialize() may already have opened the lock, before this button listens; the ResetState()
    // below shows that result.
    if (tabData->LockedButton) tabData->LockedButton->Register(this, &TabButton::ResetState);
    ResetState();
}

void TabButton::ResetState() {
    bool isLocked = tabData->IsLocked();
    if (uIAlert) isLocked ? uIAlert->Hide() : uIAlert->Show();
    buttonVisual->PlayAnimation(isLocked ? "Locked" : "Idle");
    // GetGate() fills in the level only for UnlockAtLevelX. A level of 0 leaves opensText empty.
    int level = isLocked ? tabData->LockedButton->GetGate().level.GetValue() : 0;
    if (opensText) opensText->SetText(level > 0 ? "level.Level"_text.Get(level) : "");
    canClick = true;
}

/// Plays a movement, and takes no tap until it has ended.
void TabButton::Show(const char* movement, const char* thenStays) {
    // Holds back taps only: requests through TabData reach OnTabSelected() without a look at
    // canClick.
    canClick = false;
    buttonVisual->PlayAnimation(movement);
    buttonVisual->AddAnimation(thenStays, [this] { canClick = true; });
}

void TabButton::Select() {
    Show("OnSelect", "IdleSelected");
    OnSelect.Invoke();
    tabData->Open();
    GameBoxHelper::StartVibration(vibrationSelect);
}

void TabButton::Unselect() {
    Show("OnUnselect", "Idle");
    tabData->Close();
    GameBoxHelper::StartVibration(vibrationSelect);
    OnUnselect.Invoke();
}

void TabButton::OnClickLocked() {
    Show("ClickLocked", "Locked");
    KV_AudioHelper::Play(onClickLocked);
    tabData->LockedButton->WarnLocked();
}
