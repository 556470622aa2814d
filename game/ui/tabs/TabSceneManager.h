// Loads a section's scene when its tab opens, and unloads it when the tab closes. PreloadTabScene() loads one in advance.
#pragma once
#include "engine/object/Component.h"
#include "game/startup/scenes/StreamedSceneOperations.h"
#include <set>

class TabData;

class TabSceneManager : public Component {
public:
    std::vector<Ref<TabData>> allTabs;
    std::vector<Ref<TabData>> staysLoaded;  // those of allTabs whose scenes are loaded from the beginning
    Event<std::string> OnUnload;  // a section's scene is about to go, with its name

    void RegisterTab(const Ref<TabData>&);
    void UnregisterTab(const Ref<TabData>&);
    void PreloadTabScene(const Ref<TabData>&);
    void ReleasePreloadedTabScene(const Ref<TabData>& tab) { Release(preloads, tab); }
    bool IsSceneLoaded(const Ref<TabData>&) const;
    void ForceUnloadAllScenes();

    FIELDS(TabSceneManager, Component, allTabs, staysLoaded)

protected:
    void OnFirstFrame() override;
    void OnDestroy() override;

private:
    using Lease = std::shared_ptr<StreamedSceneOperations::Lease>;
    using Leases = std::vector<std::pair<Ref<TabData>, Lease>>;
    static void Hold(Leases&, const Ref<TabData>&);
    static void Release(Leases&, const Ref<TabData>&);
    void OnTabOpened(const Ref<TabData>&);
    void OnTabClosed(const Ref<TabData>& tab) { Release(openTabs, tab); }

    Leases openTabs, preloads;
};
