// Buys one stat: a click is one level; held down it buys on, ever faster.
#pragma once
#include "engine/object/Component.h"
#include "game/economy/types.h"

class Button;
class KV_Currency;
class Label;

class UIUpgradeButton : public Component {
public:
    UpgradeType upgradeType = UpgradeType::Income;
    int levelUnlocked = 1;
    Needed<KV_Currency> coins;
    Ref<Button> button;
    Ref<Label> priceText, levelText;

    FIELDS(UIUpgradeButton, Component, upgradeType, levelUnlocked, coins, button, priceText, levelText)

protected:
    void OnFirstFrame() override;

private:
    void Refresh();
    void Buy();
    void StartHold() { contHold = timeHolding = 0; }
    void Hold();
    void StopHold();

    float contHold = 0, timeHolding = 0;
};
