// What the windows have in common in which the player chooses who goes on an expedition. Nothing changes before he confirms it.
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
    Ref<KV_SkeletalButton> switchButton;  // in place of removeButton

    virtual void Remove() = 0;
    virtual void Switch() {}
    virtual void Confirm() = 0;

    /// What they add to it, summed. Nobody may stand on some of the places.
    static std::string GetBonusesText(const Expedition&, const std::vector<Ref<Worker>>&);

    /// Why no hero can go.
    static std::string GetNoLeaderText();

    FIELDS(UITeamWindow, UICampWindow, vibrationSelect, titleText, scrollRect, confirmButton, removeButton, switchButton)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OpenFor(const Saved<Expedition>&);
    void ShowButtons(bool canRemove, bool canSwitch);
    /// Where nobody stands and nobody stood, there is nothing to confirm: a tap says who is missing.
    void ShowConfirm(bool isAnybody, std::string missing);
    void SendAlong(Worker&) const;  // as far as he knows himself: the WorkersManager remembers it

    Saved<Expedition> expedition;

private:
    std::string whoIsMissing;
};
