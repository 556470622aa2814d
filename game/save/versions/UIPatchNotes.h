// What is new in this version. It shows itself once, and counts as read when it closes.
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
    Needed<KV_UtilityAnimations> openCloseButtonAnimation;  // the close button comes a little later, so that nobody misses the notes

    FIELDS(UIPatchNotes, UIGenericWindow, configuration, versionText, notesText, scroll, openCloseButtonAnimation)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnClose() override;
};
