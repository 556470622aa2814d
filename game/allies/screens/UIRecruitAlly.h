// Recruiting has two offers, one ally and ten. Each is sold by buttons in the allies section, and again in the window that
// shows who came. The first recruiting of all is free, and brings ten.
#pragma once
#include "engine/text/Texts.h"
#include "game/economy/Purchase.h"

class AlliesManager;
class KV_SkeletalButton;
class Label;

class AllyRecruitData : public ConfigAsset {
public:
    Purchase mainPrice, secondaryPrice;  // the second one is for those who can't pay the first
    int amountAllies = 1;

    const Purchase& Price() const { return mainPrice.CanBuy() ? mainPrice : secondaryPrice; }
    bool HasSpace() const;  // for all of them
    bool CanPurchase() const { return Price().CanBuy() && HasSpace(); }
    /// The allies come, and are told of, as soon as it is paid; then "onPaid" is called. The first ones of all are free.
    void Buy(const std::string& placement, const std::string& placementDetail, std::function<void()> onPaid);
    void Refuse() const;        // says what is missing: places or money

    static constexpr Limit limits[] = {{"amountAllies", {1, 1000}}};
    FIELDS(AllyRecruitData, ConfigAsset, mainPrice, secondaryPrice, amountAllies)

private:
    void Recruit(const std::string& purchaseUsed);
};

class UIRecruitAlly : public Component {
public:
    Needed<AllyRecruitData> allyRecruitData;
    Needed<KV_SkeletalButton> button;
    Needed<Label> priceText, amountAlliesText;
    LocalizedString LOC_Free;

    /// Whoever wants to do it himself: the recruiting window.
    std::function<void(const Ref<AllyRecruitData>&)> purchase;
    void UpdateVisual();
    void OnClickPurchase();

    FIELDS(UIRecruitAlly, Component, allyRecruitData, button, priceText, amountAlliesText, LOC_Free)

protected:
    void OnFirstFrame() override;

private:
    bool IsFree() const;
};
