// Chooses the music of a battle. Each place has its own, which gains instruments wave by wave. While a boss lives, his music replaces it; it
// gains instruments as he weakens, and ends with him. The more enemies fight, the softer the music is, so that blows are heard above it.
#pragma once
#include "game/level/LevelShared.h"

class EnvironmentManager;
class KV_SoundSet;
class LevelEnemies;

class BattleMusic : public Component {
public:
    Needed<EnvironmentManager> places;
    Needed<LevelEnemies> enemies;
    Needed<KV_SoundSet> bossMusic, bossEnd;

    FIELDS(BattleMusic, Component, places, enemies, bossMusic, bossEnd)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    void PlayPlace();
    void PlayBoss();
    float GetLevel() const;

    float bossRise = 0;
};
