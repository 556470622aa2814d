/*
 * Checks four keys in each frame and passes them on to the upgrades or to the hero's
 * DamageController. Begin puts this component on one object with AllCommands, so both run
 * together.
 */
#include "app/console/HandleHotkeys.h"
#include "app/console/AllCommands.h"
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/shared/SharedVariable.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/level/DamageController.h"

void HandleHotkeys::Begin() {
    SceneObject& object = TheWorld().Create("Developer");
    TheWorld().Keep(object);
    object.Add<HandleHotkeys>();
    object.Add<AllCommands>();
}

void HandleHotkeys::OnFrame() {
    if (Input::WasPressed(keyUpgradeIncome)) UpgradeManager::ForceUpgrade(UpgradeType::Income);
    if (Input::WasPressed(keyUpgradeHealth)) UpgradeManager::ForceUpgrade(UpgradeType::Health);
    if (Input::WasPressed(keyUpgradeAttack)) UpgradeManager::ForceUpgrade(UpgradeType::Attack);
    // This early return makes the kill key the last check: a new key has to be handled above it.
    // Without a hero, or one with a DamageController, the key does nothing.
    if (!Input::WasPressed(keyKillProtagonist)) return;
    auto hero = Statics<Content>().Find<SharedSceneObject>("Protagonist")->GetValue();
    auto* body = hero ? hero->Get<DamageController>() : nullptr;
    if (body) body->HitDamage({DamageOrigin::Zombie, LargeValue(1e6), false});
}
