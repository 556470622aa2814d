// What the two loading screens share: they wait for the steps of the start-up, each of which has a DoneFlag in the scene,
// move the bar, and then open the next scene.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SceneLocal.h"

class Label;
class Picture;

class LoadingScreen : public Component {
public:
    float minLoadingTime = 7;  // seconds that it stays at least
    Ref<SceneObject> wait;     // what he sees and reads when it takes longer than a moment
    Ref<Picture> barFill;
    Ref<Label> percentageText;
    Needed<StreamedRef<SceneTemplate>> sceneAssetToLoad;
    std::vector<Ref<DoneFlag>> processesToWait;
    float barSpeed = 0.5f;      // whole bars a second
    float maxLoadingTime = 45;  // then it says who is missing; 0: never
    float Progress = 0;         // where the bar is going

    /// True when all have finished. One that is missing counts as finished.
    bool GetProcessesCompletion(int& processes, int& complete) const;
    std::string GetPendingProcesses() const;  // their names, or "none"
    bool IsBarComplete() const;

    FIELDS(LoadingScreen, Component, minLoadingTime, wait, barFill, percentageText, sceneAssetToLoad, processesToWait, barSpeed,
           maxLoadingTime)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    virtual bool GivesUp() const = 0;  // goes on without those who are missing when the time is over
    virtual void Finish() = 0;         // opens the next scene

private:
    float MeasureProgress() const;
    void LogTimeout();
    void MoveBar();
    void ShowPercentage();

    float time = 0;
    bool timeoutLogged = false;
};
