// A section of the game as the tab bar knows it: its scene, lock, red dot and sounds; or one of the pages of a main tab.
// To open it, call RequestOpen(): the tab bar decides, and OnOpen and OnClose tell the outcome.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/shared/Event.h"
#include "engine/text/Texts.h"
#include <optional>

class KV_SoundSet;
class TabLockedButton;

class TabData : public ConfigAsset {
public:
    enum class TabType { Tab, MainSubtab, SubTab };

    StreamedRef<SceneTemplate> sceneReference;  // loaded while the tab is open
    LocalizedString TabName;
    TabType Type = TabType::Tab;
    Ref<TabLockedButton> LockedButton;
    std::string Alert;                       // the path of its red dot
    std::vector<std::string> AlertOnUnlock;  // more paths that get an alert once the lock opens
    Ref<TabData> MainSubtab;                 // of a page: the tab that it belongs to
    Ref<TabData> InitialSubtab;
    std::vector<Ref<TabData>> Subtabs;       // in their order
    Usual<KV_SoundSet> SFX_Open{"SFX_Tab"};
    std::optional<Ref<KV_SoundSet>> SFX_Close, SFX_Background;  // none: the next page's SFX_Open and the battle's music are enough

    Event<Ref<TabData>> OnOpen, OnClose;                // it is open now; it is closed
    Event<Ref<TabData>> OnArrived;                      // its screen has opened: nothing moves in any more
    Event<Ref<TabData>> OnRequestOpen, OnRequestClose;  // the bar listens

    void RequestOpen();   // does nothing while it is open or locked
    void RequestClose();  // does nothing while it is closed

    bool IsOpen() const { return isOpen; }
    bool IsLocked() const;
    const Ref<TabData>& CurrentSubtab() const { return currentSubtab; }

    // Called by the tab bar, TabGroup.
    void Initialize();
    void Open();
    void Close();
    void Arrive();  // called by its screen, a Tab
    /// The main tab opens with that page the next time.
    void RequestOpenSubtab(const Ref<TabData>& page) { requestedSubtab = page; }

    FIELDS(TabData, ConfigAsset, sceneReference, TabName, Type, LockedButton, Alert, AlertOnUnlock, MainSubtab, InitialSubtab,
           Subtabs, SFX_Open, SFX_Close, SFX_Background)
    void FindMistakes(Mistakes&) const;
    OPERATIONS(TabData, RequestOpen, RequestClose, RequestOpenSubtab)

protected:
    void OnEnable() override;

private:
    void ShowAlerts();

    Ref<TabData> currentSubtab, requestedSubtab;
    bool isOpen = false, isInitialized = false;
};
NAMES(TabData::TabType, Tab, MainSubtab, SubTab)
