// What a battle is played to: the music of its place, which gains instruments wave by wave, and while a boss lives, his, which gains
// them as he weakens and ends with him.
#pragma once
#include "game/level/LevelShared.h"

class EnvironmentManager;
class KV_SoundSet;

class BattleMusic : public Component {
public:
    Needed<EnvironmentManager> places;
    Needed<KV_SoundSet> bossMusic, bossEnd;

    FIELDS(BattleMusic, Component, places, bossMusic, bossEnd)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    void PlayPlace();
    void PlayBoss();

    float bossRise = 0;
};
