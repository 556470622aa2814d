// The window in which the player chooses the hero who leads an expedition.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "game/expeditions/team/UITeamWindow.h"

class HeroData;
class UIAddAllyButton;
class UILeader;

class UIExpeditionLeader : public UITeamWindow {
public:
    Needed<UIAddAllyButton> iconCurrentLeader;
    Needed<Label> aboutText;          // about the leader, or what the player should do
    Needed<Template> templateLeader;  // a UILeader
    Needed<SceneObject> leaderContent;
    LocalizedString chooseLocalized;
    Usual<SharedVoidEvent> onSelectLeader, onConfirmLeader;

    void Show(const Saved<Expedition>&);
    void Remove() override;
    void Switch() override;  // the selected hero replaces the leader
    void Confirm() override;
    bool HasLeader() const { return bool(equipped); }
    const std::vector<Ref<UILeader>>& Cards() const { return uiLeaders; }

    FIELDS(UIExpeditionLeader, UITeamWindow, iconCurrentLeader, aboutText, templateLeader, leaderContent, chooseLocalized,
           onSelectLeader, onConfirmLeader)

protected:
    void OnFirstFrame() override;

private:
    void ConfigureLeaders();
    void SelectLeader(UILeader&);
    void Choose(const Ref<HeroData>&);
    void Refresh();
    std::string GetAbout() const;

    std::vector<Ref<UILeader>> uiLeaders;
    Ref<HeroData> equipped, selected;  // the chosen leader; the hero that was tapped last
};
