// The device's notices as they lie over the game that starts: what came while the player was away, the latest first and one of each
// kind. He may open the game from one, or reads them: the loading screen waits for the flag, as long as that takes.
#pragma once
#include "engine/services/Notifications.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SceneLocal.h"

class Button;

class NoticesView : public Component {
public:
    Needed<DoneFlag> isRead;
    std::vector<Ref<Button>> cards;  // inactive; each has a Title, a Body and an Icon
    float secondsToSee = 0.8f, secondsForEach = 0.7f;
    CallList<> onShow;

    FIELDS(NoticesView, Component, isRead, cards, secondsToSee, secondsForEach, onShow)

protected:
    void OnFirstFrame() override { StartRoutine(Show()); }

private:
    Routine Show();
    void Show(Button& card, const LocalNotification&);
    bool isOpened = false;
};
