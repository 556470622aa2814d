// A label that says how many rewarded videos are left today for one purpose: "3/5".
//   {"use": "Price", "icon": "video", "UIRewardLabel": {"manual": true, "reward": "DamageButton", "labelText": "Amount"}}
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "game/ads/types.h"

class KV_UtilityAnimations;
class Label;
class Picture;

class UIRewardLabel : public Component {
public:
    bool manual = false;  // uses `reward` from content; else its owner calls SetRewardRequest
    RewardRequest reward{};
    LocalizedString noLimitText;
    std::string limitText = "{0}/{1}";  // left, and in all
    Needed<Label> labelText;
    Ref<KV_UtilityAnimations> utility;
    Ref<Picture> panel;  // behind it

    void SetRewardRequest(RewardRequest);
    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }
    void SetIsGray(bool);
    void Punch();

    FIELDS(UIRewardLabel, Component, manual, reward, noLimitText, limitText, labelText, utility, panel)
    OPERATIONS(UIRewardLabel, Show, Hide, SetIsGray, Punch)

protected:
    void OnFirstFrame() override;

private:
    void Configure();
    void UpdateLabel();
    bool isConfigured = false;
};
