// An ally's figure in the camp: walks along the path of a GroupPatrolling, or stays at its single place. It uses real time, so that a
// paused battle doesn't stop it.
#pragma once
#include "engine/object/Component.h"
#include "game/hero/types.h"

class Animator;
class AnimatorController;
class GroupPatrolling;

class CharacterCampController : public Component {
public:
    Ref<AnimatorController> animationController;
    float pace = 1;  // metres a second

    void AddCharacter(SceneObject& character, WeaponSet);
    void DoPatrolling(const GroupPatrolling&);

    FIELDS(CharacterCampController, Component, animationController, pace)

protected:
    void OnFrame() override;

private:
    Vector3 GetPoint(std::size_t index) const { return way[index % way.size()]; }

    Ref<Animator> animator;
    std::vector<Vector3> way;
    std::size_t currentPoint = 0;  // the last point that was passed
};
