/*
 * Opens a lock once the level reaches Level, and stops listening then.
 */
#include "game/core/gates/LockLevel.h"
#include "game/core/registry/AssetsBox.h"

REGISTER(LockLevel);

void LockLevel::Init() {
    if (initialized || !Locked()) return;
    initialized = true;
    // Must come before CheckLevel, which unregisters when the level is already high enough. The
    // other way round, the handler would stay registered after unlocking.
    AssetsBox::LevelVariable()->onChange.Register(this, &LockLevel::CheckLevel);
    CheckLevel();
}

void LockLevel::CheckLevel() {
    if (AssetsBox::Level() < Level) return;
    AssetsBox::LevelVariable()->onChange.Unregister(this, &LockLevel::CheckLevel);
    Unlock();
}
