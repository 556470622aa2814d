#include "game/camp/entry/CampCurtain.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"

REGISTER(CampCurtain);

/// Whoever starts with this scene alone sees it at once.
void CampCurtain::OnCreate() {
    if (!inSurvivorCamp->GetValue() || survivorCampOpened->GetValue()) return;
    Show(false);
    survivorCampOpened->onChange.Register(this, &CampCurtain::Show);
}

void CampCurtain::Show(bool isShown) {
    for (auto& one : behind) one->SetActive(isShown);
}
