// The intro, at the very first start: a curtain falls over the title, only the game's name stays, and when it goes the first
// fight is there. All that takes time is loaded behind it.
#pragma once
#include "engine/object/Component.h"

class Element;
class LoadNextSceneAsync;

class VideoIntroController : public Component {
public:
    // Seconds: until the curtain falls, until it lies over everything, and until it has gone.
    float timeToShowLogo = 3.5f, timeToHideLogo = 1, timeToLoadNextScene = 0.3f;
    Needed<Element> fade;  // the curtain
    Needed<LoadNextSceneAsync> loadNextScene;

    static bool Watched();

    FIELDS(VideoIntroController, Component, timeToShowLogo, timeToHideLogo, timeToLoadNextScene, fade, loadNextScene)

protected:
    void OnFirstFrame() override { StartRoutine(Play()); }

private:
    Routine Play();
};
