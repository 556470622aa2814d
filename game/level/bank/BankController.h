// The vault of a bank, which takes the place of a level's boss: its door is the final target, and once it is broken the hero
// walks in while wall and door dissolve. The challenge is done when he passes the marker.
#pragma once
#include "engine/time/Tween.h"

class FigureModel;

class BankController : public Component {
public:
    Needed<SceneObject> point;                     // the marker
    Ref<FigureModel> wallMeshRenderer, doorMeshRenderer;
    Needed<SceneObject> door, doorCenter;          // the leaf that swings open; the object that is set as finalBoss
    float closedRotation = 0, openedRotation = 110;

    void FinalChallenge();
    void Shudder(float damaged);  // from 0 to 1
    void OnDestroyDoor();
    void Broken() { OnDestroyDoor(); }

    FIELDS(BankController, Component, point, wallMeshRenderer, doorMeshRenderer, door, doorCenter, closedRotation, openedRotation)
    OPERATIONS(BankController, Broken)

protected:
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    float GetWayToHero() const;  // metres along the road
    void ShowWalls(float share);

    bool isOpen = false;
    float wayAtFirst = 0;
    Tween swing, shudder;
};
