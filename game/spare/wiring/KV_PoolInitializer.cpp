/*
 * Calls Init() on its pools at creation and Clear() at its end, skipping unset entries.
 */
#include "game/spare/wiring/KV_PoolInitializer.h"
#include "engine/data/Registry.h"

REGISTER(KV_PoolInitializer);

void KV_PoolInitializer::OnCreate() {
    for (auto& pool : pools) if (pool) pool->Init();
}
void KV_PoolInitializer::OnDestroy() {
    for (auto& pool : pools) if (pool) pool->Clear();
}
