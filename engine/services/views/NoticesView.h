// Shows the device's notifications over the starting game: those that came while the player was away, the latest first and one of each
// kind. The player may tap one to open the game from it. The loading screen waits for isRead, which leaves enough time to read them.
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
