// What is new in a version. The player sees it once, from a certain level on; the window that shows it tells OnShow.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"

class KV_SaveGroup;

class PatchNotesData : public ConfigAsset {
public:
    bool GetApplicationVersion = true;  // they belong to the version that runs
    std::string Version;                // else to this one
    TextWith<1> Title;
    LocalizedString Notes;
    float TimeToShowCloseButton = 0;  // seconds
    int LevelToStartShow = 0;
    Usual<SharedBool> canShowPatchNotes;  // what CheckCanShow found
    Usual<KV_SaveGroup> playerConfigs;

    std::string GetVersion() const;
    bool Showed() const;
    void CheckCanShow();
    void OnShow();

    FIELDS(PatchNotesData, ConfigAsset, GetApplicationVersion, Version, Title, Notes, TimeToShowCloseButton, LevelToStartShow,
           canShowPatchNotes, playerConfigs)
    OPERATIONS(PatchNotesData, CheckCanShow, OnShow)
};
