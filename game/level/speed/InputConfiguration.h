// Chooses the battle's speed: faster while the player taps, twice as fast under the double-speed boost, and 1 while
// LevelEnd pins it.
#pragma once
#include "engine/shared/SharedVariable.h"

class Speed2XBoost;

class InputConfiguration : public ConfigAsset {
public:
    float NormalSpeed = 0.75f, FastSpeed = 1.5f;              // while the hero walks
    float NormalSpeedCombat = 0.75f, FastSpeedCombat = 1.5f;  // while he attacks
    int StartLevelInputMode = 2;                              // taps count from this level on
    int startShowTutorial = 3, levelsTutorial = 5;            // the levels that hint at tapping
    float TimeNoInput = 0.35f;                                // seconds after the last tap until the battle is slow again
    float TimeToShowTutorial = 10, TimeIdleToShowTutorial = 30;  // seconds without a tap until the hint: at a level's start, and later
    Usual<Speed2XBoost> speed2XBoost;
    Usual<SharedFloat> normalBattleSpeed;
    bool speedOne = false;

    void Initialize();
    void UpdateSpeed();
    void SetSpeedOne(bool isPinned);
    /// Converts battle seconds to the real seconds that they last while the player doesn't tap. Screens show all times like this.
    float AsCounted(float battleSeconds) const { return battleSeconds / NormalSpeed; }

    FIELDS(InputConfiguration, ConfigAsset, NormalSpeed, FastSpeed, NormalSpeedCombat, FastSpeedCombat, StartLevelInputMode,
           startShowTutorial, levelsTutorial, TimeNoInput, TimeToShowTutorial, TimeIdleToShowTutorial, speed2XBoost, normalBattleSpeed)
    OPERATIONS(InputConfiguration, UpdateSpeed, SetSpeedOne)
};
