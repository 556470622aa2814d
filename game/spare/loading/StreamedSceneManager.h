// Instantiates a streamed template when the first tab needs it, and counts the tabs that use it.
#pragma once
#include "engine/data/Streaming.h"
#include "game/core/pools/Singleton.h"

class StreamedSceneManager : public Singleton<StreamedSceneManager> {
public:
    Task<> LoadSceneForTab(StreamedRef<Template> reference, std::function<void()> onComplete = {});
    void UnloadSceneForTab(const StreamedRef<Template>&);
    bool IsSceneLoaded(const StreamedRef<Template>& reference) const { return users.contains(reference.GetKey()); }

    FIELDS(StreamedSceneManager, Singleton<StreamedSceneManager>)

protected:
    void OnCreate() override;

private:
    std::map<std::string, int> users;
};
