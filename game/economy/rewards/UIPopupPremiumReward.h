// A gift of money, with its amount large on it. The wallet has it since it was given: what flies there when the player takes it only
// shows that.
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

    /// The title says whom or what it is from.
    void Show(const std::string& title, double value, Currency);

    FIELDS(UIPopupPremiumReward, UIGenericWindow, openPopupSFX, collectCrateSFX, titleText, numberText, iconCurrency)

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    Ref<KV_Currency> currency;
};
