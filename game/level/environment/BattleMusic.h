// What a battle is played to: the music of its place, which gains instruments wave by wave, and while a boss lives, his.
#pragma once
#include "game/level/LevelShared.h"

class EnvironmentManager;
class KV_SoundSet;

class BattleMusic : public Component {
public:
    Needed<EnvironmentManager> places;
    Needed<KV_SoundSet> bossMusic;

    FIELDS(BattleMusic, Component, places, bossMusic)

protected:
    void OnCreate() override;

private:
    void PlayPlace();
    void PlayBoss();
};
