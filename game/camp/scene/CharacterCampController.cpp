/*
 * Dresses an ally's figure for the camp and moves it along a closed path. AddCharacter must come
 * before DoPatrolling, which needs the animator to play the pose of a place. From then on OnFrame
 * does the walking.
 */
#include "game/camp/scene/CharacterCampController.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/object/Contains.h"
#include "game/camp/scene/GroupPatrolling.h"

REGISTER(CharacterCampController);

/// Weapons for two hands.
static bool IsHeldAcross(WeaponSet weapon) {
    using enum WeaponSet;
    static constexpr WeaponSet all[] = {MachinePistol, AssaultRifle, Sniper, Shotgun, MissileLauncher, BattleRifle, DrumGun,
                                        Crossbow, RotaryGun, Chainsaw, Flamethrower, HistoricalRifle, Hammer, BoStaff};
    return std::ranges::count(all, weapon) > 0;
}

void CharacterCampController::AddCharacter(SceneObject& character, WeaponSet weapon) {
    character.SetParent(&GetObject(), false);
    character.SetLocalPosition(Vector3(0));
    animator = character.GetInChildren<Animator>(true);
    if (!animator) return;
    animator->SetController(animationController);
    animator->SetUnscaled(true);
    animator->SetBool("Assault", IsHeldAcross(weapon));
    // At pace 1, a figure of scale 2 gets 0.5. The lower bound of 0.1 prevents a division by zero.
    animator->SetFloat("CurrentSpeed", pace / std::max(GetObject().GetScale().x, 0.1f));  // larger legs make longer steps
    animator->SetTrigger("Patrol");
}

void CharacterCampController::DoPatrolling(const GroupPatrolling& group) {
    way = group.PathPositions();
    currentPoint = 0;
    // A GroupPatrolling that has been created has at least one point, so the first can be read
    // unchecked.
    GetObject().SetPosition(way[0]);
    GetObject().SetTurn(group.GetObject().GetTurn());
    if (animator && group.IsPlace()) animator->Play(group.stays);
}

void CharacterCampController::OnFrame() {
    // Nothing to walk at a single place, nor before DoPatrolling has set a path.
    if (way.size() < 2) return;
    float seconds = Time::UnscaledDelta(), left = pace * seconds;
    Vector3 at = GetObject().GetPosition();
    // Passes each point that this frame's distance reaches: with 1.5 left and the next point 1
    // away, the figure is put on that point and 0.5 remains. Afterwards the next point is farther
    // than what is left, so the direction below has a length.
    for (float far; left >= (far = glm::distance(at, GetPoint(currentPoint + 1))); left -= far)
        at = GetPoint(++currentPoint);
    Vector3 ahead = GetPoint(currentPoint + 1) - at;
    at += glm::normalize(ahead) * left;
    Quaternion wanted = glm::quatLookAtLH(glm::normalize(ahead), Vector3(0, 1, 0));
    GetObject().SetPosition(at);
    // Turns by a share of the remaining angle: a tenth in a frame of 0.02 seconds. The cap stops a
    // long frame from turning too far.
    GetObject().SetTurn(glm::slerp(GetObject().GetTurn(), wanted, std::min(5 * seconds, 1.f)));
}
