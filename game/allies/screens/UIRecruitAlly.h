// The buttons that recruit one ally or ten: in the allies section, and again in the window that shows the new allies. AllyRecruitData is
// one of these two offers. The very first recruiting is free, and brings ten.
#pragma once
#include "engine/text/Texts.h"
#include "game/economy/Purchase.h"

class AlliesManager;
class KV_SkeletalButton;
class Label;

class AllyRecruitData : public ConfigAsset {
public:
    Purchase mainPrice, secondaryPrice;  // the second one counts if the player can't pay the first
    int amountAllies = 1;

    const Purchase& Price() const { return mainPrice.CanBuy() ? mainPrice : secondaryPrice; }
    bool HasSpace() const;  // for all of them
    bool IsFree() const;    // the player's first recruiting
    bool CanPurchase() const { return IsFree() || (Price().CanBuy() && HasSpace()); }
    /// As soon as it is paid, the allies come and are shown; then it calls onPaid.
    void Buy(const std::string& placement, const std::string& placementDetail, std::function<void()> onPaid);
    void Refuse() const;  // says what is missing: places or money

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

    /// If it is set, a tap calls this instead of AllyRecruitData::Buy: the recruiting window does so.
    std::function<void(const Ref<AllyRecruitData>&)> purchase;
    void UpdateVisual();
    void OnClickPurchase();

    FIELDS(UIRecruitAlly, Component, allyRecruitData, button, priceText, amountAlliesText, LOC_Free)

protected:
    void OnFirstFrame() override;
};
