#include "game/level/earnings/LevelLoot.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_DropSpawnData.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/level/BattleBoard.h"

REGISTER(LevelLoot);

void LevelLoot::OnFirstFrame() {
    TheBattle().dropMoney->Register(this, [this](const KV_DropSpawnData& drop) { sum = std::min(sum + drop.value, std::numeric_limits<double>::max()); });
    TheRun().beforeLoadingLevel->Register(this, [this] { sum = 0; });
    TheRun().onLevelWin->Register(this, &LevelLoot::Show);
}

void LevelLoot::Show() {
    tile->SetActive(sum > 0);
    amount->SetText(KV_KiloFormat::FormatNumberNoCase(std::max(sum, 1.0)));
}
