// The intro, at the very first start: the title plays alone, then a curtain falls and the game's name appears on it, and when both
// have gone the first fight is there. All that takes time is loaded behind it.
#pragma once
#include "engine/object/Component.h"

class Element;
class LoadNextSceneAsync;
class TitlePicture;

class VideoIntroController : public Component {
public:
    // Seconds: of the title alone, of the name alone, and until the curtain has gone.
    float timeToShowLogo = 3.5f, timeToHideLogo = 1, timeToLoadNextScene = 0.3f;
    Needed<Element> fade;  // the curtain
    Needed<LoadNextSceneAsync> loadNextScene;

    static bool Watched();

    FIELDS(VideoIntroController, Component, timeToShowLogo, timeToHideLogo, timeToLoadNextScene, fade, loadNextScene)

protected:
    void OnFirstFrame() override { StartRoutine(Play()); }

private:
    Routine Play();
    Routine ShowName(Ref<Element> logo);
    Routine WaitForTitle(Ref<Element> logo, Ref<TitlePicture> title);
    Routine Leave(Ref<Element> logo);
};
