// Says on the screen that nothing is kept, for as long as that is so. It also tells what became of progress that couldn't be
// read, and lets the player choose when the start-up found a cloud copy that got further.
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
    bool hasAsked = false;  // which progress to keep: once in each run
};
