// Opens the classic wall of offers for whoever asks by KV_OW_ShowWebviewOfferWall. The game stands still and is silent behind it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class AudioMixer;

class KV_OW_GamePauseManager : public Component {
public:
    Usual<SharedVoidEvent> offerwallClosed;
    Usual<AudioMixer> gameMixer;

    void OW_PauseGameOnOpen();  // however often it opens, it is one pause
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
