// Something is being built or made larger: how long it still takes, and how it takes less. It closes when the wait is over.
#pragma once
#include "game/camp/screens/buildings/UIStructurePanel.h"
#include "game/camp/types.h"
#include "engine/time/DateTime.h"

class KV_SkeletalButton;
class Picture;
class UICouponOrVideo;

class UIWaitingStructure : public UIStructurePanel {
public:
    Needed<Label> timeText, removeLabel;
    Needed<Picture> timeBar;
    Needed<KV_SkeletalButton> completeButton;
    Needed<UICouponOrVideo> removeMinutesButton;
    TextWith<3> removeMinutesLocalized;  // minutes, skips left, skips in all
    LocalizedString freeLocalized = "ui.Free"_text;

    void CompleteButton();

    FIELDS(UIWaitingStructure, UIStructurePanel, timeText, removeLabel, timeBar, completeButton, removeMinutesButton, removeMinutesLocalized, freeLocalized)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OnFrame() override;
    void Fill() override;

    virtual std::string GetTitle() const = 0;
    virtual BuildingState GetState() const = 0;  // in which it is shown
    virtual TimeSpan GetRemaining() const = 0;
    virtual float GetWhole() const = 0;          // seconds
    virtual void Finish() = 0;
    virtual bool IsFree() const { return false; }
};

class UIConstructingStructure : public UIWaitingStructure {
public:
    Usual<SharedBool> freeComplete;  // this one costs nothing, as long as the panel is open
    FIELDS(UIConstructingStructure, UIWaitingStructure, freeComplete)

protected:
    void OnFirstFrame() override;
    void OnClose() override;
    std::string GetTitle() const override;
    BuildingState GetState() const override;
    TimeSpan GetRemaining() const override;
    float GetWhole() const override;
    void Finish() override;
    bool IsFree() const override { return IsOn(freeComplete); }
};

class UIUpdateStructure : public UIWaitingStructure {
public:
    FIELDS(UIUpdateStructure, UIWaitingStructure)

protected:
    void OnFirstFrame() override;
    std::string GetTitle() const override;
    BuildingState GetState() const override;
    TimeSpan GetRemaining() const override;
    float GetWhole() const override;
    void Finish() override;
};
