/*
 * Writes the experience on the star, rounded down first: 12.7 is formatted as 12.
 */
#include "game/camp/scene/KV_CampExpDrop.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/numbers/KV_KiloFormat.h"

REGISTER(KV_CampExpDrop);

void KV_CampExpDrop::SetExpText(float exp) { expText->SetText("+" + KV_KiloFormat::FormatNumberNoCase(std::floor(exp))); }
