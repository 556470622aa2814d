// Tells its owner who stands in a cone before it. The owner says when to look.
#pragma once
#include "engine/object/Component.h"
#include "engine/physics/Physics.h"

class FieldView : public Component {
public:
    float distanceView = 10;
    float fieldView = 120;       // degrees
    float checkInterval = 0.5f;  // each begins at another moment of it
    LayerMask targetLayers = 2;

    /// What the last check found.
    const std::vector<Ref<SceneObject>>& VisibleTargets() const { return visibleTargets; }
    int CountChecks() const { return checks; }
    void Setup(float range, float angle) { distanceView = range, fieldView = angle; }
    void UpdateCheck();  // every frame; looks at its interval
    void InstantCheck();

    FIELDS(FieldView, Component, distanceView, fieldView, checkInterval, targetLayers)
    OPERATIONS(FieldView, Setup, InstantCheck)

protected:
    void OnFirstFrame() override;

private:
    std::vector<Ref<SceneObject>> visibleTargets;
    float checkerTimer = 0;
    int checks = 0;
};
