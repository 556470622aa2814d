// The panels about a construction or an upgrade in progress: the time that is left, and the buttons that shorten or end it. They close
// when it is over.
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
    virtual BuildingState GetState() const = 0;  // the building's state in which the panel is shown
    virtual TimeSpan GetRemaining() const = 0;
    virtual float GetWhole() const = 0;          // seconds in all
    virtual void Finish() = 0;
    virtual bool IsFree() const { return false; }
};

class UIConstructingStructure : public UIWaitingStructure {
public:
    Usual<SharedBool> freeComplete;  // set by a tutorial: ending it costs nothing until this panel closes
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
