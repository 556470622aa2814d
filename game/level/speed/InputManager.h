// Reads the taps of the battle: they make it run faster, and whoever lets them be for long gets a hint.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Time.h"
#include "game/level/speed/InputConfiguration.h"

class BoostSO;
class TapsMoneyAward;

class InputManager : public Component {
public:
    Needed<InputConfiguration> inputConfiguration;
    Ref<TapsMoneyAward> ps_TapsMoneyAward;
    Ref<BoostSO> boostAutoClick;
    Needed<SharedInt> currentLevel;
    Ref<SharedVoidEvent> onTapDid, onClick;
    Ref<SharedBoolEvent> showHideTutorial;
    Ref<SharedVoidEvent> onChangeLevel, onLevelWin, onLevelLose;
    Needed<InputModeVariable> inputMode;

    void ChageInputMode(InputMode);
    static std::optional<Vector2> FindTap();  // where the player has just touched the battle itself

    FIELDS(InputManager, Component, inputConfiguration, ps_TapsMoneyAward, boostAutoClick, currentLevel, onTapDid, onClick,
           showHideTutorial, onChangeLevel, onLevelWin, onLevelLose, inputMode)
    OPERATIONS(InputManager, ChageInputMode)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void CountIdleTime();
    void ReadTap();
    void OnNewLevel();
    void StopHints();

    float counterClick = 0, counterAutomatic = 0;
    bool canStartCount = false;
};
