/*
 * Keeps whether a section is open and announces each change. RequestOpen() and RequestClose() only
 * raise events; the listener decides and calls Open() or Close(), which set isOpen before they
 * raise OnOpen or OnClose. A main tab opens and closes its current page along with itself, so the
 * page's events come before its own.
 */
#include "game/ui/tabs/TabData.h"
#include "engine/data/Content.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(TabData);

void TabData::OnEnable() {
    isOpen = isInitialized = false;
    currentSubtab = InitialSubtab;
    requestedSubtab = nullptr;
}

bool TabData::IsLocked() const { return LockedButton && LockedButton->Locked(); }
void TabData::RequestOpen() { if (!isOpen && !IsLocked()) OnRequestOpen.Raise(this); }
void TabData::RequestClose() { if (isOpen) OnRequestClose.Raise(this); }

void TabData::Initialize() {
    if (std::exchange(isInitialized, true)) return;
    if (LockedButton) {
        LockedButton->Initialize();
        // Only a lock that is still closed after its own Initialize() adds alerts later; one that
        // has opened by now adds none.
        if (LockedButton->Locked()) LockedButton->Register(this, &TabData::ShowAlerts);
    }
    for (auto& page : Subtabs) page->Initialize();
}

/// Adds the alerts of a section that has just been unlocked.
void TabData::ShowAlerts() {
    if (!Alert.empty()) KV_AlertManager::AddAlert(Alert);
    for (auto& path : AlertOnUnlock) KV_AlertManager::AddAlert(path);
}

void TabData::Open() {
    if (std::exchange(isOpen, true)) return;
    if (Type == TabType::MainSubtab) {
        // A requested page counts for one opening: it is cleared here, so the next one starts with
        // InitialSubtab again unless another request comes.
        currentSubtab = requestedSubtab ? requestedSubtab : InitialSubtab;
        requestedSubtab = nullptr;
        currentSubtab->Open();
    } else {
        // The page enters itself as the current one, so that the main tab's Close() closes the
        // page that is open now, not the one it started with.
        if (MainSubtab) MainSubtab->currentSubtab = this;
        KV_AudioHelper::Play(SFX_Open);
    }
    OnOpen.Raise(this);
}

void TabData::Arrive() { if (isOpen) OnArrived.Raise(this); }

void TabData::Close() {
    if (!isOpen) return;
    if (Type == TabType::MainSubtab) currentSubtab->Close();
    else if (SFX_Close) KV_AudioHelper::Play(*SFX_Close);
    // Set before the event, so that listeners find IsOpen() false and a RequestOpen() from one of
    // them isn't ignored.
    isOpen = false;
    OnClose.Raise(this);
}

void TabData::FindMistakes(Mistakes& mistakes) const {
    if (Type == TabType::Tab && !sceneReference.IsValid() && Subtabs.empty()) mistakes.Add("sceneReference", "there is nothing to open");
    for (auto* other : Statics<Content>().All<TabData>())
        if (other != this && sceneReference.IsValid() && other->sceneReference == sceneReference)
            mistakes.Add("sceneReference", fmt::format("\"@{}\" opens it, too", other->name));
    if (MainSubtab && std::ranges::none_of(MainSubtab->Subtabs, [this](auto& page) { return page.Get() == this; }))
        mistakes.Add("MainSubtab", "doesn't have this page among its Subtabs: nobody gets here");
}
