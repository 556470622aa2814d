// What the popup of a crate offers.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/economy/rewards/OwedAward.h"

class KV_Currency;
class Sprite;

struct PopupCrateData {
    int Value = 0;
    int Multiplier = 0;
    std::string ColorText;
    Ref<KV_Currency> Currency;
    Ref<Sprite> Panel;
    float TimeToClose = 10;  // seconds
    bool FreeRV = false;     // the multiplier costs nothing
    bool AutomaticClose = true;
    std::shared_ptr<OwedAward> Award;
    FIELDS(PopupCrateData, NoBase, Value, Multiplier, ColorText, Currency, Panel, TimeToClose, FreeRV, AutomaticClose)
};
inline constexpr int crateDrops = 5;  // fly to the wallet, however it is paid
using PopupCrateDataEvent = SharedEvent<PopupCrateData>;
