#include "game/economy/boosts/UISpeedBoost.h"
#include "engine/services/Haptics.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/ads/rewards/UICouponOrVideo.h"

REGISTER(UISpeedBoost);

void UISpeedBoost::OnFirstFrame() {
    offer->Setup([boost = Ref(speed2XBoost.Get())] { if (boost) boost->StartBoost(); });
    offer->button->onClick.Register(this, [] { GameBoxHelper::StartVibration(HapticType::MediumImpact); });
    pauseButton->onClick.Register(this, &UISpeedBoost::TogglePause);
    for (auto* event : {&speed2XBoost->OnStart, &speed2XBoost->OnChangePause, &speed2XBoost->OnCompleted, &speed2XBoost->OnLoad})
        event->Register(this, &UISpeedBoost::Refresh);
    speed2XBoost->OnPurchasedIAP.Register(this, [this] { Refresh(); });
    TheStore().subscribed->onChange.Register(this, &UISpeedBoost::Refresh);
    TheRun().currentLevel->onChange.Register(this, &UISpeedBoost::Refresh);
    // can't be pressed while the final boss is introduced
    TheBattle().inBossPresentation->onChange.Register(this, [this](bool isIntroduced) { GetObject().GetOrAdd<Group>().SetAnswers(!isIntroduced); });
    Refresh();
}

void UISpeedBoost::Refresh() {
    bool isForNothing = IsVipRewardActive(VIPRewardType::FreeSpeed);
    bool isActive = speed2XBoost->Active(), isPaused = speed2XBoost->Paused();
    GetObject().SetActive(isActive || speed2XBoost->Available());
    offer->GetObject().SetActive(!isActive);
    pauseButton->GetObject().SetActive(isActive);
    pauseButton->SetColour(speed2XBoost->IsIAPBoost() || isForNothing ? "Yellow" : isPaused ? "Green" : "Blue");
    pauseIcon->SetIcon(isPaused ? "play-button" : "pause-button");
    panelBar->SetActive(isActive && !speed2XBoost->Everlasting() && !isForNothing);
}

void UISpeedBoost::OnFrame() {
    if (!speed2XBoost->Active()) return;
    fillBar->SetFill(1 - speed2XBoost->Progress());
    progressText->SetText(Utility::ShortTime(speed2XBoost->TimeRemaining()));
}

void UISpeedBoost::TogglePause() {
    GameBoxHelper::StartVibration(HapticType::MediumImpact);
    if (speed2XBoost->Paused()) speed2XBoost->UnpauseBoost();
    else speed2XBoost->PauseBoost();
}
