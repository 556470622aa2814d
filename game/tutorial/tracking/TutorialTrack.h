// Reports which steps of tutorials players reach and complete, and once in a player's life how far his first session went.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/tutorial/player/TutorialPlayer.h"

class TutorialTrack : public Component {
public:
    Usual<KV_SaveGroup> tutorialSave;
    Usual<KV_SaveGroup> playerConfigs;
    FIELDS(TutorialTrack, Component, tutorialSave, playerConfigs)

protected:
    void OnFirstFrame() override;
    void OnPause(bool isPaused) override { if (isPaused) FirstEnd(); }
    void OnQuit() override { FirstEnd(); }

private:
    void Follow(TutorialStepEvent&, const char* action);
    void FirstEnd();
};
