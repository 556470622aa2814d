// Base class of the windows in which the player chooses the team of an expedition. Nothing changes until he confirms his choice.
#pragma once
#include "engine/text/Texts.h"
#include "game/camp/screens/UICampWindow.h"
#include "game/expeditions/ExpeditionShared.h"

class KV_SkeletalButton;
class Label;
class ScrollView;
class Worker;

class UITeamWindow : public UICampWindow {
public:
    HapticType vibrationSelect = HapticType::Selection;
    Needed<Label> titleText;
    Needed<ScrollView> scrollRect;
    Needed<KV_SkeletalButton> confirmButton, removeButton;
    Ref<KV_SkeletalButton> switchButton;  // shown instead of removeButton

    virtual void Remove() = 0;
    virtual void Switch() {}
    virtual void Confirm() = 0;

    /// The text of the allies' bonuses, added up. Entries may be null for free places.
    static std::string GetBonusesText(const Expedition&, const std::vector<Ref<Worker>>&);

    /// The text that says why the leader of this expedition can't lead another one.
    static std::string GetLeaderText(const Expedition&);
    /// The text that says why no hero is free to lead.
    static std::string GetNoLeaderText();

    FIELDS(UITeamWindow, UICampWindow, vibrationSelect, titleText, scrollRect, confirmButton, removeButton, switchButton)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OpenFor(const Saved<Expedition>&);
    void ShowButtons(bool canRemove, bool canSwitch);
    /// Enables the button to confirm if anybody is or was chosen. Else a tap on it shows the text "missing".
    void ShowConfirm(bool isAnybody, std::string missing);
    void SendAlong(Worker&) const;  // marks the ally as busy; WorkersManager::StartUseWorker() saves that

    Saved<Expedition> expedition;

private:
    std::string whoIsMissing;
};
