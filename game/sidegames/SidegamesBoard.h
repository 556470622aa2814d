// The board of the three side games, TheSidegames(): slot machine, train defence and wheel of fortune, with the events that enter
// and leave them.
#pragma once
#include "engine/shared/SharedEvent.h"

class MG_MiniGameData;
class SlotMachineManagerSO;
class TD_TrainDetourConfiguration;
class WheelOfFortuneManager;
struct PopupMiniGameConfirmData;

class SidegamesBoard : public ConfigAsset {
public:
    Usual<SlotMachineManagerSO> slotMachine;
    Usual<TD_TrainDetourConfiguration> trainDetour;
    Usual<WheelOfFortuneManager> wheel;
    Usual<SharedEvent<PopupMiniGameConfirmData>> openMiniGameConfirm;
    Usual<SharedEvent<Ref<MG_MiniGameData>>> enterMinigame;
    Usual<SharedVoidEvent> exitMinigame;
    Usual<SharedVoidEvent> endLootCrate;  // the wheel's chest has finished its animation

    FIELDS(SidegamesBoard, ConfigAsset, slotMachine, trainDetour, wheel, openMiniGameConfirm, enterMinigame, exitMinigame, endLootCrate)
};
const SidegamesBoard& TheSidegames();
