// The entry of one of the five expeditions in the list beside the map: its city and danger, or its leader and the time left.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "engine/ui/look/Words.h"
#include "game/expeditions/ExpeditionShared.h"

class Button;
class Label;
class Picture;

class UIMapTab : public Component {
public:
    Needed<Label> locationName, expeditionTime;
    Needed<Label> rankText;    // the icon of the danger
    Needed<SceneObject> panelProgress, alert, check;
    Needed<Picture> allyIcon;  // the leader's
    Needed<Picture> fillBar;
    Needed<Button> button;
    LocalizedString backLocalized;  // shown instead of the time once the team is back
    SurfaceWord availablePanel, inProgressPanel, completedPanel;  // the button's colours

    void Setup(const Saved<Expedition>&);
    void UpdateExpedition(const Saved<Expedition>&);
    void UpdateVisual();
    void OnClick();
    const Saved<Expedition>& Shown() const { return expedition; }

    FIELDS(UIMapTab, Component, locationName, expeditionTime, rankText, panelProgress, alert, check, allyIcon, fillBar, button,
           backLocalized, availablePanel, inProgressPanel, completedPanel)

protected:
    void OnFrame() override;

private:
    void Listen(bool isOn);
    void ShowTime();

    Saved<Expedition> expedition;
    Interval contTime{0.25f};
};
