/*
 * Gets the service for design events running before any manager is enabled, and disables the
 * managers when the component is destroyed.
 */
#include "game/analytics/design/KV_AnalyticsLoader.h"
#include "engine/data/Registry.h"
#include "engine/object/Statics.h"
#include "game/analytics/design/KV_AnalyticsManager.h"
#include "game/save/KV_IDGenerator.h"

namespace Kestrov::Analytics {

REGISTER_AS(KV_AnalyticsLoader, KV_AnalyticsLoader);

void KV_AnalyticsLoader::OnCreate() {
    auto& service = Statics<DesignEvents>();
    if (!service.IsInitialized()) {
        // Set before Initialize, so that the service starts with this id; later loaders skip both.
        service.SetCustomId(KV_IDGenerator::KV_ID());
        service.Initialize();
    }
    for (auto& manager : managers) manager->Enable();
}

void KV_AnalyticsLoader::OnDestroy() {
    for (auto& manager : managers) if (manager) manager->Disable();
}

}  // namespace Kestrov::Analytics
