// What UIPopupCrate shows and offers for a crate that was opened on the road.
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
    bool FreeRV = false;     // the multiplier is free
    bool AutomaticClose = true;
    std::shared_ptr<OwedAward> Award;
    FIELDS(PopupCrateData, NoBase, Value, Multiplier, ColorText, Currency, Panel, TimeToClose, FreeRV, AutomaticClose)
};
inline constexpr int crateDrops = 5;  // number of drops that fly to the wallet, whatever the amount
using PopupCrateDataEvent = SharedEvent<PopupCrateData>;
