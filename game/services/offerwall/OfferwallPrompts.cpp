#include "game/services/offerwall/OfferwallPrompts.h"
#include "engine/object/Contains.h"
#include "engine/object/SceneObject.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/offers/Offerwall.h"
#include "engine/system/Log.h"
#include "engine/time/Tween.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/Count.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/services/ServicesBoard.h"
#include "game/services/offerwall/OfferwallPopups.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(KV_OW_VisibilityManager_OWButton);
REGISTER(KV_OW_VisibilityManager_Popup);
REGISTER(KV_OWTimer);
REGISTER(KV_OWCollectedIngotsFromRV);

static constexpr auto countKey = "OW_countIngotsFromRV";
static constexpr int countBeforeAnyReset = 100000;

// ---- the button

void KV_OW_VisibilityManager_OWButton::OnCreate() {
    showOffersButton->Register(this, &KV_OW_VisibilityManager_OWButton::Show);
    hideOffersButton->Register(this, &KV_OW_VisibilityManager_OWButton::Hide);
    KV_AlertManager::OnAsk().Register(this, [&wall = Statics<Offerwall>()](const Mark& mark) {
        mark("Main/OWButtonHUB", wall.CountNew(), wall.GetFirstNew());
    });
}

void KV_OW_VisibilityManager_OWButton::Show() {
    if (!DoAllHold(conditions)) return;
    offersButtonShown->SetValue(true);
    if (button) button->SetActive(true);
}
void KV_OW_VisibilityManager_OWButton::Hide() {
    offersButtonShown->SetValue(false);
    if (button) button->SetActive(false);
}

// ---- the popup

void KV_OW_VisibilityManager_Popup::OnCreate() {
    freeIngotsBySelf->Register(this, &KV_OW_VisibilityManager_Popup::Show);
    freeIngotsByButton->Register(this, &KV_OW_VisibilityManager_Popup::ShowFromButton);
    hideFreeIngots->Register(this, &KV_OW_VisibilityManager_Popup::Hide);
    TheRun().onLevelStart->Register(this, &KV_OW_VisibilityManager_Popup::CountLevel);
}

void KV_OW_VisibilityManager_Popup::CountLevel() {
    if (++levels < levelsBefore || !DoAllHold(conditions)) return;
    levels = 0;
    LevelBreak::Ask(Occasion::Offer, Moment::Break, {this, &KV_OW_VisibilityManager_Popup::Announce});
}

void KV_OW_VisibilityManager_Popup::Show() {
    if (DoAllHold(conditions)) Open("Timing");
}
void KV_OW_VisibilityManager_Popup::ShowFromButton() {
    if (DoAllHold(conditions_ShowFromButton)) Open("Button");
}
void KV_OW_VisibilityManager_Popup::Open(const std::string& origin) {
    TheServices().freeIngotsOrigin->SetValue(origin);
    popup->Open();
    TheServices().resetIngotsFromVideos->Raise();
    TheServices().offersTimerStart->Raise();
}
void KV_OW_VisibilityManager_Popup::Hide() { popupHandler->Animation_Disappear(); }

// ---- the timer

void KV_OWTimer::OnCreate() {
    TheServices().offersTimerStart->Register(this, &KV_OWTimer::StartTimer);
    offersTimerFinished->Register(this, &KV_OWTimer::StopTimer);
}

void KV_OWTimer::StartTimer() {
    if (!DoAllHold(conditions)) return;
    Log::Info("KV_OW: Timer : start!!!");
    offersTimerIsOver->SetValue(false);
    StopRoutine(running);
    running = StartRoutine(Wait());
}
Routine KV_OWTimer::Wait() {
    co_await NextFrame{};
    co_await Seconds{double(offersTimerSeconds->GetValue())};
    Log::Info("KV_OW: Timer : finished!!!");
    offersTimerFinished->Raise();
}
void KV_OWTimer::StopTimer() {
    if (!DoAllHold(conditions)) return;
    Log::Info("KV_OW: Timer : stopped!!!");
    offersTimerIsOver->SetValue(true);
    StopRoutine(running);
}

// ---- ingots from videos

void KV_OWCollectedIngotsFromRV::OnCreate() {
    TheServices().resetIngotsFromVideos->Register(this, &KV_OWCollectedIngotsFromRV::ResetCount);
    TheAds().requestVideo->Register(this, &KV_OWCollectedIngotsFromRV::RV_Requested);
}
void KV_OWCollectedIngotsFromRV::OnFirstFrame() {
    ingotsFromVideos->SetValue(Preferences::Hidden().GetInt(countKey, countBeforeAnyReset));
    RewardManager::Instance()->OnWatchAnyADS.Register(this, &KV_OWCollectedIngotsFromRV::RV_Completed);  // raised after the reward was paid
}

void KV_OWCollectedIngotsFromRV::SetCount(int to) {
    ingotsFromVideos->SetValue(to);
    Preferences::Hidden().SetInt(countKey, to);
}
void KV_OWCollectedIngotsFromRV::ResetCount() {
    if (DoAllHold(conditions)) SetCount(0);
}
void KV_OWCollectedIngotsFromRV::RV_Requested(const std::string& placement) {
    if (!DoAllHold(conditions)) return;
    ingotsRWRequest.reset();
    if (Contains(rvKeys, placement)) ingotsRWRequest = GameBoxHelper::GetCurrency(Currency::Ingot)->IntValue();
}
/// Counts a video's ingots, if RV_Requested has seen the video: while videos are switched off, rewards come without one.
void KV_OWCollectedIngotsFromRV::RV_Completed(const std::string& placement) {
    if (!DoAllHold(conditions)) return;
    auto before = std::exchange(ingotsRWRequest, std::nullopt);
    if (!before || !Contains(rvKeys, placement)) return;
    int earned = GameBoxHelper::GetCurrency(Currency::Ingot)->IntValue() - *before;
    if (earned <= 0) return;
    After(this, 1, Clock::Real, [this, earned] { SetCount(Count(ingotsFromVideos->GetValue()) + earned); });
}
