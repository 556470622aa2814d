// Remembers which versions of the game have run with this progress; saved as "/0.8.7/0.8.8".
#pragma once
#include "game/core/pools/Singleton.h"

class KV_SaveGroup;

class GameVersionsController : public Singleton<GameVersionsController> {
public:
    std::vector<std::string> GameVersions;  // in the order in which they first ran
    Usual<KV_SaveGroup> playerConfigs;

    void LoadVersions();
    void TryAddCurrentVersion();

    // Compare part by part, as numbers: 0.10 is higher than 0.9.
    static bool CurrentVersionIsHigher(std::string_view versionToCompare);
    static bool CurrentVersionIsLesser(std::string_view versionToCompare);

    FIELDS(GameVersionsController, Singleton<GameVersionsController>, playerConfigs)

protected:
    void OnCreate() override;
};
