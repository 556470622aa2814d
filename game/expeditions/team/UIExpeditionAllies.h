// The window in which the player chooses the allies of an expedition, out of all that he has ever had. A tap on an ally puts him
// into the first free place of the team; a tap on an ally in the team selects him, to be replaced or removed.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "game/expeditions/team/UITeamWindow.h"

class UICurrentAlly;
class UIPopupWorker;
class UIWorker;
class Worker;

class UIExpeditionAllies : public UITeamWindow {
public:
    Needed<Label> alliesBonusesText;
    Needed<UIPopupWorker> uIPopupWorker;
    Needed<SceneObject> contentCurrentAllies, workersContent;
    Needed<Template> templateCurrentAlly, templateWorker;  // a UICurrentAlly, a UIWorker
    LocalizedString chooseLocalized, fullLocalized;
    TextWith<1> keptLocalized;  // {0}: the ally for whom the place is reserved
    LocalizedString whoStaysLocalized;
    Usual<SharedVoidEvent> onSelectAlly, onConfirmAlly;

    void Show(const Saved<Expedition>&);
    void Remove() override;
    void Switch() override;
    void Confirm() override;
    int GetFirstPlaceFree() const;  // -1 if there is none
    bool ComesAlong(const Ref<Worker>&) const;
    const std::vector<Ref<UIWorker>>& Cards() const { return uiWorkers; }

    FIELDS(UIExpeditionAllies, UITeamWindow, alliesBonusesText, uIPopupWorker, contentCurrentAllies, workersContent, templateCurrentAlly,
           templateWorker, chooseLocalized, fullLocalized, keptLocalized, whoStaysLocalized, onSelectAlly, onConfirmAlly)

protected:
    void OnFirstFrame() override;
    void OnClose() override;

private:
    bool IsKept(int place) const;
    void ConfigureSlots();
    void ConfigureWorkers();
    void OnSelectSlot(int place);
    void SelectWorker(UIWorker&);
    void ShowCandidate(UIWorker&);
    void Choose(int place);
    void Put(int place, const Ref<Worker>&);
    UIWorker* GetUIWorker(const Ref<Worker>&) const;
    void TellWorkers();
    void Refresh();

    std::vector<Ref<UIWorker>> uiWorkers;
    std::vector<Ref<UICurrentAlly>> uiCurrentAllies;
    std::vector<Ref<Worker>> equippeds;  // the chosen team, by place; null where a place is free
    int currentAllySelected = -1;
    Ref<UIWorker> selected;              // the card selected: the ally in that place, or a candidate for it
};
