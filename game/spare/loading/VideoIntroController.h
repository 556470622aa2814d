// The intro: a film and the logo at the very first start, and nothing but a short moment at all later ones.
#pragma once
#include "engine/object/Component.h"

class Element;
class LoadNextSceneAsync;

class VideoIntroController : public Component {
public:
    // Seconds: until the logo comes, how long it stays, and from there to the next scene.
    float timeToShowLogo = 3.5f, timeToHideLogo = 1, timeToLoadNextScene = 0.3f;
    Ref<SceneObject> videoPlayer;  // the film: a stage that plays while it is active
    Ref<Element> fade;
    Needed<Element> logo;          // begins with the scale 0
    Ref<SceneObject> background;
    Needed<LoadNextSceneAsync> loadNextScene;

    static bool Watched();

    FIELDS(VideoIntroController, Component, timeToShowLogo, timeToHideLogo, timeToLoadNextScene, videoPlayer, fade, logo, background,
           loadNextScene)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    Routine Play();
    void ShowLogo();
    void HideLogo();
};
