// The window with the patch notes of this version. It is shown once, and counts as read when it closes.
#pragma once
#include "game/ui/windows/UIGenericWindow.h"

class KV_UtilityAnimations;
class Label;
class PatchNotesData;
class ScrollView;

class UIPatchNotes : public UIGenericWindow {
public:
    Usual<PatchNotesData> configuration{"PatchNotes"};
    Needed<Label> versionText, notesText;
    Ref<ScrollView> scroll;
    Needed<KV_UtilityAnimations> openCloseButtonAnimation;  // the close button appears after a while, so that the notes are read

    FIELDS(UIPatchNotes, UIGenericWindow, configuration, versionText, notesText, scroll, openCloseButtonAnimation)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnClose() override;
};
