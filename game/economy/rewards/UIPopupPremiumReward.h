// The popup for a gift of some currency, with a large amount on it. The wallet already has the amount: the drops that fly to it
// when the popup closes only show that.
#pragma once
#include "game/ui/windows/UIGenericWindow.h"

class KV_Currency;
class KV_SoundSet;
class Label;
class Picture;
enum class Currency;

class UIPopupPremiumReward : public UIGenericWindow {
public:
    UIPopupPremiumReward() { staysAtGameOver = true; }
    Ref<KV_SoundSet> openPopupSFX, collectCrateSFX;
    Needed<Label> titleText, numberText;
    Needed<Picture> iconCurrency;

    /// The title says who or what the gift is from.
    void Show(const std::string& title, double value, Currency);

    FIELDS(UIPopupPremiumReward, UIGenericWindow, openPopupSFX, collectCrateSFX, titleText, numberText, iconCurrency)

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    Ref<KV_Currency> currency;
};
