#include "game/level/earnings/LevelLoot.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_DropSpawnData.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/level/BattleBoard.h"

REGISTER(LevelLoot);

/// What falls after the victory is the award.
void LevelLoot::OnFirstFrame() {
    TheBattle().dropMoney->Register(this, [this](const KV_DropSpawnData& drop) { if (!isOver) sum += drop.value; });
    TheRun().beforeLoadingLevel->Register(this, [this] { sum = 0, isOver = false; });
    TheRun().onLevelWin->Register(this, &LevelLoot::Show);
}

void LevelLoot::Show() {
    isOver = true;
    tile->SetActive(sum > 0);
    amount->SetText(KV_KiloFormat::FormatNumberNoCase(std::max(sum, 1.0)));
}
