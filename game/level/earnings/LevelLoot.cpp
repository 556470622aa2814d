#include "game/level/earnings/LevelLoot.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/numbers/KV_KiloFormat.h"

REGISTER(LevelLoot);

/// What falls after the victory is the award.
void LevelLoot::OnFirstFrame() {
    drops->Register(this, [this](const KV_DropSpawnData& drop) { if (!isOver) sum += drop.value; });
    levelBegins->Register(this, [this] { sum = 0, isOver = false; });
    levelWon->Register(this, &LevelLoot::Show);
}

void LevelLoot::Show() {
    isOver = true;
    tile->SetActive(sum > 0);
    amount->SetText(KV_KiloFormat::FormatNumberNoCase(std::max(sum, 1.0)));
}
