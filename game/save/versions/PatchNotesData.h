// The patch notes of a version. The player sees them once, from a certain level on. The window that shows them calls OnShow.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"

class KV_SaveGroup;

class PatchNotesData : public ConfigAsset {
public:
    bool GetApplicationVersion = true;  // the notes belong to the version that runs
    std::string Version;                // the notes' version, if not
    TextWith<1> Title;
    LocalizedString Notes;
    float TimeToShowCloseButton = 0;  // seconds
    int LevelToStartShow = 0;
    Usual<SharedBool> canShowPatchNotes;  // the result of CheckCanShow
    Usual<KV_SaveGroup> playerConfigs;

    std::string GetVersion() const;
    bool Showed() const;
    void CheckCanShow();
    void OnShow();

    FIELDS(PatchNotesData, ConfigAsset, GetApplicationVersion, Version, Title, Notes, TimeToShowCloseButton, LevelToStartShow,
           canShowPatchNotes, playerConfigs)
    OPERATIONS(PatchNotesData, CheckCanShow, OnShow)
};
