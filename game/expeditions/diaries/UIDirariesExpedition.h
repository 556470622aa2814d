// The diaries' entry of one of the five expeditions on the map. It always shows the expedition that is in its slot. A tap opens
// the expedition's window, and the map first if it isn't open.
#pragma once
#include "engine/time/Interval.h"
#include "engine/ui/look/Words.h"
#include "game/expeditions/diaries/UIDiaryEntry.h"
#include "game/expeditions/run/Expedition.h"

class Button;

class UIDirariesExpedition : public UIDiaryEntry {
public:
    int expeditionIndex = 0;                          // its slot
    Needed<SceneObject> progressBar, completedBar;    // shown while the team is away; once it is back
    Needed<Picture> progressionBar;
    Needed<Label> progressionText;
    Needed<Button> expeditionButton;  // the whole entry
    SurfaceWord completedExpedition{"slipReady"}, inProgressExpedition{"slip"};  // surfaces

    FIELDS(UIDirariesExpedition, UIDiaryEntry, expeditionIndex, progressBar, completedBar, progressionBar, progressionText,
           expeditionButton, completedExpedition, inProgressExpedition)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { Follow(nullptr); }
    void OnFrame() override;

private:
    void OnClickExpedition();
    void Follow(const Saved<Expedition>&);
    void Listen(bool isOn);
    void Init();
    void UpdateCompleted();
    void UpdateVisual();
    void UpdateRemainingTime();
    void OnCollectExpedition();

    Saved<Expedition> expedition;
    Interval contTime{0.25f};
};
