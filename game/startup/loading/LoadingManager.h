// The loading overlay: covers the screen while the game changes to another scene and back, such as the camp or a side game.
//   LoadingManager::Instance()->Show([this] { Enter(); });   Hide() when the new scene is there
#pragma once
#include "engine/ui/Group.h"
#include "game/core/pools/Singleton.h"
#include "game/startup/scenes/StreamedSceneOperations.h"

class Label;
class Picture;

class LoadingManager : public Singleton<LoadingManager> {
public:
    Needed<Group> canvasGroup;
    Ref<SceneObject> downloadObject;
    Ref<Picture> progressDownloadBarFill;
    Ref<Label> downloadProgressText;

    /// onFinish is always called: when the screen is fully covered, or free again.
    void Show(std::function<void()> onFinish = {});
    void Hide(std::function<void()> onFinish = {});
    void UpdateDownloadProgress(float progress, float receivedMB, float totalMB);

    // The same for routines: co_await *LoadingManager::Cover();
    static SharedAnswer<> Cover();
    /// Waits until the scene is loaded or has failed, and shows the progress of its download.
    static Routine WaitFor(std::shared_ptr<StreamedSceneOperations::Lease>);

    bool IsLoading() const { return isLoading; }
    void SetLoading(bool to) { isLoading = to; }

    FIELDS(LoadingManager, Singleton<LoadingManager>, canvasGroup, downloadObject, progressDownloadBarFill, downloadProgressText)

protected:
    void OnDisable() override { EndLoading(); }

private:
    void Fade(float to, std::function<void()> then);
    void ShowDownload(bool);
    void EndLoading();

    int visibilityVersion = 0;  // lets a Hide() find out whether another call followed
    bool isLoading = false;
};
