/*
 * Guards the way into the train defence. Acess() either warns with the remaining waiting time or
 * raises the confirmation dialog, whose buttons call back into OnClickYes() and OnClickNo().
 * Agreeing only asks the configuration for access; the scene is entered when its OnAccess event is
 * raised, and MG_Manager takes over from there.
 */
#include "game/sidegames/train/TD_AccessManager.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(TD_AccessManager);

void TD_AccessManager::OnFirstFrame() {
    openTrainDetour->Register(this, &TD_AccessManager::Acess);
    TheSidegames().trainDetour->OnAccess.Register(this, [this] { TheSidegames().enterMinigame->Raise(trainGame); });
}

void TD_AccessManager::Acess() {
    auto& train = *TheSidegames().trainDetour;
    // Brings the plays and the cooldown up to date first, since the periodic update may be up to a
    // second old.
    train.UpdateCheck();
    int left = train.LeftAccesses();
    if (left <= 0) return UIWarnings::ShowWarn(LOC_Warn.Get(GameBoxHelper::TimeText(train.LeftTimeCooldown())));
    // Counts openings of the dialog, so neither refused attempts nor confirmed plays are what it
    // measures.
    Statics<DesignEvents>().Design("train:open");
    using Colour = KV_SkeletalButton::ButtonColor;
    // Only a play that isn't free gets the emoji before the button's text, and the pink colour
    // below.
    std::string sign = train.IsFreeAccess() ? "" : GameBoxHelper::CreateEmoji("RV", true);
    TheSidegames().openMiniGameConfirm->Raise({
        .Question = {
            .Title = LOC_Title.Get(), .Description = LOC_Description.Get(),
            .PositiveButton = sign + LOC_Yes.Get(left, train.AmountAccess()), .NegativeButton = LOC_No.Get(),
            .PositiveAction = [this] { OnClickYes(); }, .NegativeAction = [this] { OnClickNo(); },
            .PositiveButtonColor = train.IsFreeAccess() ? Colour::Blue : Colour::Pink},
        .Description2 = LOC_Description2.Get(), .Highscore = fmt::format("{}", train.HighScore())});
    KV_AudioHelper::Play(SFX_OpenPoupConfirm);
}

void TD_AccessManager::OnClickYes() {
    KV_AudioHelper::Play(SFX_Yes);
    TheSidegames().trainDetour->Access();
}

void TD_AccessManager::OnClickNo() { KV_AudioHelper::Play(SFX_No); }
