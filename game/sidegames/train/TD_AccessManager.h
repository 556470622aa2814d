// Opens the train defence: asks whether to play, or says when the next play is available.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/sidegames/train/MG_Manager.h"
#include "game/sidegames/train/UIPopupMiniGameConfirm.h"

class TD_AccessManager : public Component {
public:
    // Handed to the enterMinigame event once access is granted.
    Usual<MG_MiniGameData> trainGame;
    Ref<KV_SoundSet> SFX_OpenPoupConfirm, SFX_Yes, SFX_No;
    LocalizedString LOC_Title, LOC_Description, LOC_Description2, LOC_No;
    // Its one value is the time until the next play.
    TextWith<1> LOC_Warn;
    // Its two values are the plays left and their full number, for example 2 and 3.
    TextWith<2> LOC_Yes;
    Usual<SharedVoidEvent> openTrainDetour;

    void Acess();

    FIELDS(TD_AccessManager, Component, trainGame, SFX_OpenPoupConfirm, SFX_Yes, SFX_No, LOC_Title, LOC_Description, LOC_Description2,
           LOC_Warn, LOC_Yes, LOC_No, openTrainDetour)
    OPERATIONS(TD_AccessManager, Acess)

protected:
    void OnFirstFrame() override;

private:
    // Called from the dialog through a lambda that holds this component's address, so the
    // component must still exist when the player answers.
    void OnClickYes();
    void OnClickNo();
};
