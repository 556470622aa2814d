// Keeps one copy of a streamed template for each tab that wants it, and counts the tabs.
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
