// Reads the player's taps on the battle. Taps make it run faster; a player who hasn't tapped for long gets a hint.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Time.h"
#include "game/level/speed/InputConfiguration.h"
#include "game/level/types.h"

class BoostSO;
class TapsMoneyAward;

class InputManager : public Component {
public:
    Usual<InputConfiguration> inputConfiguration{"BattleInput"};
    Usual<TapsMoneyAward> ps_TapsMoneyAward{"TapsMoneyAward"};
    Usual<BoostSO> autoclickBoost;

    void ChangeInputMode(InputMode);
    static std::optional<Vector2> FindTap();  // where the player has just touched the battle itself

    FIELDS(InputManager, Component, inputConfiguration, ps_TapsMoneyAward, autoclickBoost)
    OPERATIONS(InputManager, ChangeInputMode)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    bool IsElsewhere() const;
    void CountIdleTime();
    void ReadTap();
    void OnNewLevel();
    void StopHints();

    float counterClick = 0, counterAutomatic = 0;
    bool canStartCount = false;
};
