// The button that opens a supply or a perk crate: from the stock, or for ingots, a coupon or a video. It also collects the
// rewards of a new rank.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"
#include "game/progression/Gate.h"

class KV_SkeletalButton;
class Label;
class Picture;
class CardSupply;
struct Reward;

class UISupplyButton : public Component {
public:
    enum class ButtonState { Locked, Idle, RV, Coupon };

    Needed<CardSupply> supplyDrop;
    Gate opens;
    Needed<KV_SkeletalButton> button;
    Ref<SceneObject> badge;          // holds freeText, the number in stock
    Ref<Label> freeText, rankText;
    Ref<Picture> rankBar;
    LocalizedString LOC_Open, LOC_Claim, LOC_Free;
    LocalizedString LOC_Left;        // over the number of those that coupons and videos still open
    TextWith<1> rechargingWarn;
    TextWith<2> LOC_Rank;

    void UpdateButton();
    void OnClickBuy();

    FIELDS(UISupplyButton, Component, supplyDrop, opens, button, badge, freeText, rankText, rankBar, LOC_Open, LOC_Claim, LOC_Free, LOC_Left,
           rechargingWarn, LOC_Rank)
    OPERATIONS(UISupplyButton, OnClickBuy)

protected:
    void OnFirstFrame() override;

private:
    ButtonState FindState() const;
    bool IsForCouponOrVideo() const;
    std::string GetPrice() const;
    void ShowStock(int);
    void ShowReward(const Reward&);
    void ShowRank();
    void Claim();
    void Refuse();

    ButtonState currentState = ButtonState::Locked;
    Tween counting;
};
