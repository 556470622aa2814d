// A building in the camp's scene: shows the look of its level and state, has a bar floating over it, and opens the right panel when it
// is tapped. It only displays its BuildingData, which decides what happens to the building.
#pragma once
#include "engine/services/Haptics.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "game/camp/CampShared.h"
#include "game/camp/types.h"

class BuildingReference;
class ParticleEffect;
class TutorialReference;

class Building : public Component, public PointerClicked {
public:
    bool showBalloon = true;  // a bar floats over it
    Needed<BuildingData> data;
    Vector3 offsetBuildingInfo{0};  // of the bar, relative to the building
    HapticType vibrationFeedback = HapticType::Success;
    std::vector<Ref<BuildingReference>> buildingReferences;  // one for each look, by rising level
    Ref<SceneObject> boostFX;
    Ref<SceneObject> plot, site, scaffold;  // shown before construction; during it; during an upgrade
    Ref<ParticleEffect> changeFX;    // played after a construction or upgrade
    Ref<TutorialReference> balloonReference, buildingReference;  // show tutorials the bar, and the part of it to point at

    void OnClick();
    void UpdateVisual();
    const Ref<BuildingReference>& GetShown() const { return currentBuilding; }

    FIELDS(Building, Component, showBalloon, data, offsetBuildingInfo, vibrationFeedback, buildingReferences, boostFX, plot, site, scaffold,
           changeFX, balloonReference, buildingReference)

protected:
    void OnFirstFrame() override;
    void OnPointerClick(const PointerEvent&) override { OnClick(); }

private:
    Ref<BuildingReference> FindLook() const;
    void Listen();
    void AddBar();
    void OnUpgrade();
    void ShowChange();
    void ChangeStateBoost();

    Ref<BuildingReference> currentBuilding;
};
