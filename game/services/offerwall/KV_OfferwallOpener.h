// Opens the classic offerwall when TheServices().openOfferwall is raised. The game is paused and silent behind it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class AudioMixer;

class KV_OW_GamePauseManager : public Component {
public:
    Usual<SharedVoidEvent> offerwallClosed;
    Usual<AudioMixer> gameMixer;

    void OW_PauseGameOnOpen();  // does nothing if it has paused the game already
    void OW_ResumeGameOnClose();

    FIELDS(KV_OW_GamePauseManager, Component, offerwallClosed, gameMixer)
    OPERATIONS(KV_OW_GamePauseManager, OW_PauseGameOnOpen, OW_ResumeGameOnClose)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void SetVolume(float);
    bool ownsPause = false;
};

class KV_OfferwallOpener : public Component {
public:
    Needed<KV_OW_GamePauseManager> pauseManager;

    void OpenClassicWall();
    void OnOfferwallOpened();

    FIELDS(KV_OfferwallOpener, Component, pauseManager)
    OPERATIONS(KV_OfferwallOpener, OpenClassicWall, OnOfferwallOpened)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
};
