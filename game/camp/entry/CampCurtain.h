// Stands in the camp's scene, which is loaded while the overlay still covers the battle: what would be seen or heard of the camp
// waits behind it until the overlay is closed.
#pragma once
#include "engine/shared/SharedVariable.h"

class CampCurtain : public Component {
public:
    std::vector<Ref<SceneObject>> behind;
    Usual<SharedBool> inSurvivorCamp, survivorCampOpened;
    FIELDS(CampCurtain, Component, behind, inSurvivorCamp, survivorCampOpened)

protected:
    void OnCreate() override;

private:
    void Show(bool isShown);
};
