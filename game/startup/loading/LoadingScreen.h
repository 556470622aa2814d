// Base of the two loading screens: they wait for the steps of the start-up, each of which has a DoneFlag in the scene, move the
// progress bar, and then open the next scene.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SceneLocal.h"

class Label;
class Picture;

class LoadingScreen : public Component {
public:
    float minLoadingTime = 7;  // seconds
    Ref<SceneObject> wait;     // the visible part, only shown when loading takes longer than half a second
    Ref<Picture> barFill;
    Ref<Label> percentageText;
    Needed<StreamedRef<SceneTemplate>> sceneAssetToLoad;
    std::vector<Ref<DoneFlag>> processesToWait;
    float barSpeed = 0.5f;      // bars per second
    float maxLoadingTime = 45;  // seconds until the pending steps are logged; 0: never
    float Progress = 0;         // the bar's target, 0 to 1

    /// True if all steps have finished. A missing reference counts as finished.
    bool GetProcessesCompletion(int& processes, int& complete) const;
    std::string GetPendingProcesses() const;  // their names, or "none"
    bool IsBarComplete() const;

    FIELDS(LoadingScreen, Component, minLoadingTime, wait, barFill, percentageText, sceneAssetToLoad, processesToWait, barSpeed,
           maxLoadingTime)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    virtual bool GivesUp() const = 0;  // whether to continue without the pending steps after maxLoadingTime
    virtual void Finish() = 0;         // opens the next scene

private:
    float MeasureProgress() const;
    void LogTimeout();
    void MoveBar();
    void ShowPercentage();

    float time = 0;
    bool timeoutLogged = false;
};
