// Which hero leads an expedition.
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
    Needed<Label> aboutText;          // what he is like, or what is to be done
    Needed<Template> templateLeader;  // a UILeader
    Needed<SceneObject> leaderContent;
    LocalizedString chooseLocalized;
    Usual<SharedVoidEvent> onSelectLeader, onConfirmLeader;

    void Show(const Saved<Expedition>&);
    void Remove() override;
    void Switch() override;  // the one who was tapped takes the place of the one who is there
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
    Ref<HeroData> equipped, selected;  // who will lead; who was tapped last
};
