// The window with today's missions of the slot machine, which pay tokens.
#pragma once
#include "engine/time/Interval.h"
#include "game/ui/windows/UIGenericWindow.h"

// Forward declarations suffice here, since the window and its rows hold these types through Needed
// and Ref or take them by reference; code that uses their members must include the full headers.
class KV_MissionProgress;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;

/// One of today's missions.
class UISlotMachineMission : public Component {
public:
    Needed<Label> misionText, amountReward, progressText;
    Needed<Picture> barProgress;
    Needed<KV_SkeletalButton> claimButton;
    Needed<SceneObject> claimed, alert;
    // A Ref, unlike the Needed links above it.
    Ref<KV_SoundSet> SFX_TokenPlus;

    // Takes the progress by reference, so the caller has to have a real mission at hand; there is
    // no way to pass none.
    void Setup(KV_MissionProgress&);
    FIELDS(UISlotMachineMission, Component, misionText, amountReward, progressText, barProgress, claimButton, claimed, alert, SFX_TokenPlus)
};

class UIPopupMissionsSlotMachine : public UIGenericWindow {
public:
    std::vector<Needed<UISlotMachineMission>> missions;
    Needed<Label> eventEndText, amountTokenText;

    FIELDS(UIPopupMissionsSlotMachine, UIGenericWindow, missions, eventEndText, amountTokenText)

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnOpen() override;

private:
    void RefreshMissions();
    Interval contUpdate{1};
};
