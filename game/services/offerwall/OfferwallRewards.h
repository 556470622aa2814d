// The ingots that offers pay, on their way to the player's wallet: reported by the offerwall, pending (also over a
// restart), shown, and claimed once.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "game/services/offerwall/OfferwallConditions.h"

class Label;
class UIWindow;
struct OfferwallReport;

class OfferwallRewardReport : public Component {
public:
    Usual<SharedDoubleEvent> offersBalanceChanged;  // with the ingots that were added

    /// Adds what a report has earned. Two reports of the same revenue in a row count once: both offerwalls report each earning.
    void BalanceChanged(const OfferwallReport&);
    static double GetPendingIngots();

    FIELDS(OfferwallRewardReport, Component, offersBalanceChanged)

protected:
    void OnCreate() override;

private:
    void SetValue(const OfferwallReport&);
};

class OW_Action : public ConfigAsset {
public:
    virtual void Do() = 0;
    FIELDS(OW_Action, ConfigAsset)
    OPERATIONS(OW_Action, Do)
};

/// Adds to the pending ingots.
class OW_Action_BalanceChanged : public ConfigAsset {
public:
    void Do(double ingots);
    FIELDS(OW_Action_BalanceChanged, ConfigAsset)
    OPERATIONS(OW_Action_BalanceChanged, Do)
};

/// Raises showOffersReward with the pending ingots, if there are any.
class KV_Action_OW_ShowReward : public OW_Action {
public:
    void Do() override;
    FIELDS(KV_Action_OW_ShowReward, OW_Action)
};

/// Pays the pending ingots.
class KV_Action_OW_Reward : public OW_Action {
public:
    void Do() override;

    FIELDS(KV_Action_OW_Reward, OW_Action)

private:
    bool Reward();
};

/// Shows pending ingots in a popup, in the next break between two levels. However it closes, the ingots are claimed.
class KV_OW_RewardUserHandler : public Component {
public:
    Needed<Label> textEarnedIngots;
    Needed<UIWindow> CanvasOWReward;
    Usual<SharedVoidEvent> offersClaimed;
    Needed<OW_Action> OW_showRewardPopup, OW_rv;
    OW_Conditions conditions, conditions_showRewardPopup, conditions_claim;

    void RewardUser();
    void ShowRewardPopup(const std::string& ingots);
    void ClaimReward();

    FIELDS(KV_OW_RewardUserHandler, Component, textEarnedIngots, CanvasOWReward, offersClaimed, OW_showRewardPopup, OW_rv, conditions,
           conditions_showRewardPopup, conditions_claim)

protected:
    void OnFirstFrame() override;

private:
    void OfferReward();
};

/// Saves whether the player has ever claimed ingots from offers.
class KV_OWEngaged : public Component {
public:
    FIELDS(KV_OWEngaged, Component)
protected:
    void OnCreate() override;
private:
    void OnEngaged(bool);
};
