/*
 * Keeps the scenes of tabs loaded by holding leases in two lists: openTabs from OnOpen to OnClose,
 * preloads for scenes wanted in advance. A tab can have a lease in both for a moment, which lets a
 * preloaded scene pass to the open tab without a gap. Destroying the component releases both
 * lists.
 */
#include "game/ui/tabs/TabSceneManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/ui/tabs/TabData.h"

REGISTER(TabSceneManager);

void TabSceneManager::OnFirstFrame() {
    StreamedSceneOperations::Registry().BeforeUnload.Register(this, [this](const std::string& key, const StreamedSceneOperations::Value& scene) {
        // The registry reports scenes of other owners, too; only keys that belong to a tab in
        // allTabs are passed on.
        bool isOurs = std::ranges::any_of(allTabs, [&](auto& tab) { return tab->sceneReference.GetKey() == key; });
        if (isOurs && scene->Handle.IsValid()) OnUnload.Raise(key);
    });
    // The list is emptied first, because RegisterTab() skips a tab that it finds there and would
    // register no listeners. Null entries and repeats drop out on the way: A, B, A becomes A, B.
    for (auto& tab : std::exchange(allTabs, {})) RegisterTab(tab);
    for (auto& tab : staysLoaded) PreloadTabScene(tab);
}

void TabSceneManager::OnDestroy() { ForceUnloadAllScenes(); }

void TabSceneManager::RegisterTab(const Ref<TabData>& tab) {
    if (!tab || Contains(allTabs, tab)) return;
    allTabs.push_back(tab);
    tab->OnOpen.Register(this, &TabSceneManager::OnTabOpened);
    tab->OnClose.Register(this, &TabSceneManager::OnTabClosed);
    // A tab that opened before it was registered has raised OnOpen already, so its scene is taken
    // here.
    if (tab->IsOpen()) OnTabOpened(tab);
}

void TabSceneManager::UnregisterTab(const Ref<TabData>& tab) {
    if (!std::erase(allTabs, tab)) return;
    tab->OnOpen.Unregister(this, &TabSceneManager::OnTabOpened);
    tab->OnClose.Unregister(this, &TabSceneManager::OnTabClosed);
    Release(openTabs, tab);
    Release(preloads, tab);
}

/// Takes a lease of the tab's scene, one for each tab. If the last load has failed, tries again.
void TabSceneManager::Hold(Leases& leases, const Ref<TabData>& tab) {
    if (!tab->sceneReference.IsValid()) return;
    const std::string& key = tab->sceneReference.GetKey();
    auto held = std::ranges::find(leases, tab, &Leases::value_type::first);
    // Keeps a lease whose load is still running or whose scene is loaded. One that is ready
    // without a loaded scene is released and acquired anew.
    if (held != leases.end() && (!held->second->Ready->IsHere() || StreamedSceneOperations::Registry().IsLoaded(key))) return;
    Release(leases, tab);
    leases.emplace_back(tab, StreamedSceneOperations::Acquire(tab->sceneReference));
}

void TabSceneManager::Release(Leases& leases, const Ref<TabData>& tab) {
    auto held = std::ranges::find(leases, tab, &Leases::value_type::first);
    if (held == leases.end()) return;
    // Moved out first, as erase() destroys the entry while ReleaseAsync() still needs the lease.
    Lease lease = std::move(held->second);
    leases.erase(held);
    lease->ReleaseAsync();
}

void TabSceneManager::OnTabOpened(const Ref<TabData>& tab) {
    Hold(openTabs, tab);
    // A tab in staysLoaded keeps its preload lease, so its scene remains when OnTabClosed()
    // releases the other one.
    if (!Contains(staysLoaded, tab)) Release(preloads, tab);  // only after Hold(), so that the scene stays loaded
}

void TabSceneManager::PreloadTabScene(const Ref<TabData>& tab) { if (!tab->IsOpen()) Hold(preloads, tab); }
bool TabSceneManager::IsSceneLoaded(const Ref<TabData>& tab) const { return StreamedSceneOperations::Registry().IsLoaded(tab->sceneReference.GetKey()); }

void TabSceneManager::ForceUnloadAllScenes() {
    // Release() erases from the list, so this takes the first entry until none is left. The Ref is
    // copied because the entry it comes from goes.
    for (auto* leases : {&openTabs, &preloads})
        while (!leases->empty()) Release(*leases, Ref<TabData>(leases->front().first));
}
