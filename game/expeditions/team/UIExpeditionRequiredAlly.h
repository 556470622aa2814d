// The window for the first place in the team of an expedition that requires a certain ally: only he can be put there.
#pragma once
#include "game/expeditions/team/UITeamWindow.h"

class UIAddAllyButton;
class UIWorker;

class UIExpeditionRequiredAlly : public UITeamWindow {
public:
    Needed<UIWorker> uIWorker;
    Needed<UIAddAllyButton> currentWorker;
    Needed<Label> notOwned, alliesBonusesText;
    TextWith<1> keptLocalized, notOwnedLocalized;  // {0}: the required ally; the second is for a player who has never had him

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

    Ref<Worker> required, equipped;  // the required ally; the same once he is in the team, else null
};
