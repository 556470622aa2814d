#include "game/level/run/ChallengeLevel.h"
#include "engine/data/Registry.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/kinds/EnemyStats.h"

REGISTER(ChallengeLevel);
REGISTER_AS(SharedVariable<Ref<ChallengeLevel>>, ChallengeLevelVariable);

Ref<ChallengeLevel> ChallengeLevel::Current() { return TheBattle().challengeMode->GetValue() ? TheBattle().currentChallenge->GetValue() : nullptr; }

void ChallengeLevel::InitializeStats() const {
    for (auto& stats : {BossEnemyBalancing, CommonEnemyBalancing}) if (stats) stats->Initialize();
}

std::string ChallengeLevel::GetTitle() const { return fmt::format("{} {}", NameLocalized.Get(), challengeDifficulty); }
