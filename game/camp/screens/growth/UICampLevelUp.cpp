/*
 * Opens a window while camp rewards wait, and collects them when it closes. Level-ups, changes of
 * gatherScreenOpened and the first frame all go through Show, which redraws an open window or asks
 * LevelBreak for a moment to open it. The cards only display what CampLevel still holds, as the
 * collecting is left to OnClose.
 */
#include "game/camp/screens/growth/UICampLevelUp.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/screens/growth/UICampReward.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UICampLevelUp);

/// Also opens the window for a level whose rewards weren't collected before the game was closed.
void UICampLevelUp::OnFirstFrame() {
    UICampWindow::OnFirstFrame();
    // Needs no collecting of its own, because closing does that.
    collectButton->SetupOnClick([this] {
        Close();
        TheCamp().openCampRewards->Raise();
    });
    TheCamp().campLevel->onLevelUp.Register(this, &UICampLevelUp::Show);
    TheCamp().gatherScreenOpened->onChange.Register(this, &UICampLevelUp::Show);
    Show();
}

void UICampLevelUp::Show() {
    // Nothing is lost by returning while the gather window is open: the change of its flag calls
    // Show again.
    if (TheCamp().gatherScreenOpened->GetValue() || TheCamp().campLevel->RewardsToCollect().empty()) return;
    if (IsOpen()) CreateRewards();
    else LevelBreak::Ask(Occasion::Gift, Moment::Free, {this, &UICampLevelUp::OpenIfAny});
}

// Checked again, since the rewards may have been collected between the request and the moment it
// is granted.
void UICampLevelUp::OpenIfAny() { if (!TheCamp().campLevel->RewardsToCollect().empty()) Open(); }

void UICampLevelUp::OnOpen() {
    CreateRewards();
    KV_AudioHelper::Play(soundOnOpenAny);
}

void UICampLevelUp::CreateRewards() {
    auto& camp = *TheCamp().campLevel;
    auto earned = camp.RewardsToCollect();
    // The list of cards never shrinks and may be longer than the rewards, so the loop below counts
    // rewards, not cards.
    UICampReward::Prepare(warmed, earned.size(), *templateReward, *rewards);
    for (std::size_t i = 0; i < earned.size(); ++i) {
        warmed[i]->Setup(earned[i]);
        warmed[i]->Show(0.3f);
    }
    levelText->SetText(std::to_string(camp.GetLevel()));
    percentBonusText->SetText(bonusLocalized.Get(camp.GetProductionBonusText(camp.GetLevel())));
}

/// Collects without drops, which would fly to the battle's wallet displays, out of sight here.
void UICampLevelUp::OnClose() {
    TheCamp().campLevel->CollectAllRewards(0, {});
}
