/*
 * Shows a landscape on enabling and, if asked to give back, returns to the one before on
 * disabling.
 */
#include "engine/view/surroundings/LandscapeSetter.h"
#include "engine/data/Registry.h"

REGISTER(LandscapeSetter);

void LandscapeSetter::OnEnable() {
    before = Surroundings::Get().GetLandscape();
    Show();
    // Show clears isVisit, so the flag must be set after it.
    Surroundings::Get().isVisit = givesBack;
}

void LandscapeSetter::OnDisable() {
    // If something else has changed the landscape meanwhile, that one stays.
    if (givesBack && Surroundings::Get().GetLandscape() == shown) Surroundings::Show(before, seconds);
}
