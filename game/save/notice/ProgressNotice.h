// Shows a strip on the screen for as long as the game can't save its progress. It also tells the player if saved progress was
// damaged, and what replaced it, and asks him which progress to keep if the copy in the cloud got further.
#pragma once
#include "engine/prefs/PreferenceFile.h"
#include "game/ui/popups/UIPopupConfirm.h"

class KV_AgroupSave;

class ProgressNotice : public Component {
public:
    using Trouble = PreferenceFile::Trouble;

    Needed<SceneObject> strip;
    Needed<Label> text;
    LocalizedString inUse, refused;
    LocalizedString cutOff, fromDisk;
    LocalizedString damaged, fromCopy, fromRest, goOn;
    LocalizedString movedOn, aboutMovedOn, startAgain;
    Usual<KV_AgroupSave> cloudSave;

    FIELDS(ProgressNotice, Component, strip, text, inUse, refused, cutOff, fromDisk, damaged, fromCopy, fromRest, goOn, movedOn,
           aboutMovedOn, startAgain, cloudSave)

protected:
    void OnFrame() override;

private:
    void Show(Trouble);
    void Ask(Trouble);
    void Tell(const LocalizedString& title, const LocalizedString& about, const LocalizedString& button, std::function<void()> then);

    Trouble shown = Trouble::None;
    bool hasAsked = false;  // whether the player was asked which progress to keep: once in each run
};
