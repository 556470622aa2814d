// An ally who lives in the camp: it takes his figure over from his kind, and leads him round his way, or keeps him at his place.
// Battle and pauses don't concern him.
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
    std::size_t currentPoint = 0;  // that he passed last
};
