// Goes to the next build scene without any waiting: {"call": "LoadNextScene.LoadScene"}.
#pragma once
#include "engine/object/Component.h"

class LoadNextScene : public Component {
public:
    void LoadScene();
    FIELDS(LoadNextScene, Component)
    OPERATIONS(LoadNextScene, LoadScene)
};
