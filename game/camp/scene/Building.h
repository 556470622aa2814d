// A building as it stands in the camp: it looks like its level and its state, has a bar over it, and opens what a tap on it means.
// What happens to it is decided by its BuildingData, which it only listens to.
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
    Vector3 offsetBuildingInfo{0};  // of the bar, from here
    HapticType vibrationFeedback = HapticType::Success;
    std::vector<Ref<BuildingReference>> buildingReferences;  // its looks, by rising level
    Ref<SceneObject> boostFX;
    Ref<SceneObject> plot, site, scaffold;  // where nothing stands yet; while it is built; while it is made larger
    Ref<ParticleEffect> changeFX;    // when it has become another
    Ref<TutorialReference> balloonReference, buildingReference;  // receive the bar, and what of it to point at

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
