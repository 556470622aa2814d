// The base of every screen and popup that opens and closes. It stays in its scene while it is closed: a window type shows and
// hides what it likes in OnOpen and OnClose; without more, "content" is shown while it is open.
#pragma once
#include "engine/object/Component.h"
#include "game/audio_fx/vibration/KV_VibrationManager.h"
#include "game/core/state/KV_GameState.h"

class UIWindow;
using UIWindowEvent = SharedEvent<Ref<UIWindow>>;

class UIWindow : public Component {
public:
    Ref<SharedBool> windowOpened;          // true while this is open
    HapticType vibrationOpenFeedback = HapticType::SoftImpact;
    Ref<SceneObject> content;
    bool staysAtGameOver = false;          // false: closes when the hero falls
    bool pauseGame = false;                // the battle stands still as long as it is open
    Event<> OnOpenEvent, OnCloseEvent;

    void Open();   // does nothing if it is open
    void Close();  // a window that is closed already only raises its events once more
    bool IsOpen() const { return isOpen; }
    HapticType VibrationOpenFeedback() const { return vibrationOpenFeedback; }

    FIELDS(UIWindow, Component, windowOpened, vibrationOpenFeedback, content, staysAtGameOver, pauseGame)
    OPERATIONS(UIWindow, Open, Close)

protected:
    void OnCreate() override;
    void OnDestroy() override;
    virtual void OnOpen() {}
    virtual void OnClose() {}

private:
    void CheckWhoOpensIt() const;
    void SetAnswers(bool);
    bool isOpen = false;
};
