// The intro at the first start of the game: the title is shown alone, then a curtain falls and the game's name appears on it.
// Behind the curtain everything is loaded; when it lifts, the first fight is there.
#pragma once
#include "engine/object/Component.h"

class Element;
class LoadNextSceneAsync;
class TitlePicture;

class VideoIntroController : public Component {
public:
    // Seconds: of the title alone, of the name alone, and until the curtain has lifted.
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
