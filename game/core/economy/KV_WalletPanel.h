// Shows how much of a currency the player has, and gives a start when that changes.
#pragma once
#include "engine/object/Component.h"

class KV_Currency;
class Label;

class KV_WalletPanel : public Component {
public:
    Needed<KV_Currency> currency;
    Needed<Label> amountText;
    bool abbreviateValue = true;  // 12.4K
    float punchIntensity = 0.2f;

    FIELDS(KV_WalletPanel, Component, currency, amountText, abbreviateValue, punchIntensity)

protected:
    void OnFirstFrame() override;

private:
    void Show();
    void Punch();
};
