// Loads the next build scene in the background, and shows it after ActivateLoadedScene().
#pragma once
#include "engine/data/Streaming.h"
#include "engine/shared/CallList.h"

class LoadNextSceneAsync : public Component {
public:
    bool debugON = true;  // logs the progress
    CallList<> onSceneLoaded;

    void LoadSceneAsync(int buildIndex);
    void ActivateLoadedScene(float delay);  // seconds; only the latest call counts

    FIELDS(LoadNextSceneAsync, Component, debugON, onSceneLoaded)
    OPERATIONS(LoadNextSceneAsync, LoadSceneAsync, ActivateLoadedScene)

protected:
    void OnFirstFrame() override;

private:
    Routine Load();
    Routine Show(float delay);
    void Message(const std::string&) const;
    void TellLoaded();
    void Activate();

    int buildIndex = 0;
    Routines::Id load = 0, show = 0;
    SceneLoad asyncLoad;
};
