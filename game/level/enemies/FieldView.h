// Finds the objects in a cone in front of its own object: the enemies that a weapon can hit, or that another enemy has to wait behind. Its
// owner calls UpdateCheck() or BeginCheck(). With RayCast, the rays of a check are spread over several frames, so that hundreds of these
// components can look without a hitch.
#pragma once
#include "engine/object/Component.h"
#include "engine/physics/Physics.h"

enum class CollisionType { RayCast, OverlapSphere };
NAMES(CollisionType, RayCast, OverlapSphere)

class FieldView : public Component {
public:
    Ref<SceneObject> origin;         // its own object if nothing is set
    CollisionType collisionType = CollisionType::RayCast;
    float distanceView = 10;
    float fieldView = 120;           // degrees
    float checkInterval = 0.5f;
    bool desyncChecks = true;        // the first check comes at a random moment, so that not all components look in the same frame
    std::string targetsTag = "Respawn";
    int extraRaysPerLayer = 20, numberOfLayers = 3;
    float distanceBetweenLayers = 0.1f;
    int raysPerFrameBudget = 16;
    LayerMask targetLayers = 2;

    /// What the last whole check found.
    const std::vector<Ref<SceneObject>>& VisibleTargets() const { return visibleTargets; }
    int CountChanges() const { return changes; }  // goes up whenever a check finds other objects than the one before it
    void Setup(float range, float angle);
    void UpdateCheck();                // to be called in every frame; begins a check each checkInterval
    void InstantCheck() { BeginCheck(true); }
    void BeginCheck(bool isForced = false);

    FIELDS(FieldView, Component, origin, collisionType, distanceView, fieldView, checkInterval, desyncChecks, targetsTag,
           extraRaysPerLayer, numberOfLayers, distanceBetweenLayers, raysPerFrameBudget, targetLayers)
    OPERATIONS(FieldView, Setup, InstantCheck)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    const SceneObject& From() const { return origin ? *origin : GetObject(); }
    void BuildFan();
    void CastRays(int budget);
    void CheckSphere();
    void ShowFound();

    std::vector<Ref<SceneObject>> visibleTargets, found;
    std::vector<Vector3> fan;
    float checkerTimer = 0;
    int changes = 0;
    bool isFanOld = true, isScanning = false;
    std::size_t nextRay = 0;
};
