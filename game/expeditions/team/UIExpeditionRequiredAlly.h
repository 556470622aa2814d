// The first place of an expedition that needs one certain ally: he goes, or nobody does.
#pragma once
#include "game/expeditions/team/UITeamWindow.h"

class UIAddAllyButton;
class UIWorker;

class UIExpeditionRequiredAlly : public UITeamWindow {
public:
    Needed<UIWorker> uIWorker;
    Needed<UIAddAllyButton> currentWorker;
    Needed<Label> notOwned, alliesBonusesText;
    TextWith<1> keptLocalized, notOwnedLocalized;  // {0}: the ally; whom the player has yet to find

    void Show(const Saved<Expedition>&);
    void Remove() override;
    void Confirm() override;
    bool HasWorker() const { return bool(equipped); }

    FIELDS(UIExpeditionRequiredAlly, UITeamWindow, uIWorker, currentWorker, notOwned, alliesBonusesText, keptLocalized, notOwnedLocalized)

protected:
    void OnFirstFrame() override;

private:
    void OnSelectWorker();
    void Refresh();
    bool IsOwned() const;

    Ref<Worker> required, equipped;  // who must go; and whether he does
};
