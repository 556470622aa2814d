// The popup that shows the player's compensations, one after the other, and grants each with one tap. It opens by itself in the
// next break between two levels.
#pragma once
#include "engine/data/Template.h"
#include "game/services/compensation/KV_CompensationManager.h"
#include "game/services/compensation/KV_CompensationReward.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;

/// One reward in the popup.
class UICompensationReward : public Component {
public:
    Needed<Picture> icon;
    Needed<Label> amount;

    void Setup(const Reward&);
    Vector3 IconPosition() const;

    FIELDS(UICompensationReward, Component, icon, amount)
};

class UICompensation : public UIGenericWindow {
public:
    Usual<KV_CompensationManager> compensationManager{"Compensations"};
    Needed<Label> title, message;
    Needed<KV_SkeletalButton> collect;
    Needed<Template> templateReward;
    Needed<SceneObject> contenRewards;
    Ref<KV_SoundSet> claimSFX;
    LocalizedString notClaimed;  // shown if a claim fails and the service gives no reason

    void Collect() { ClaimAndGrant(); }
    bool HasCompensationToShow() const;

    FIELDS(UICompensation, UIGenericWindow, compensationManager, title, message, collect, templateReward, contenRewards, claimSFX, notClaimed)
    OPERATIONS(UICompensation, Collect)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    void AskForABreak();
    void OpenIfWaiting();
    void RefreshVisual();
    void SetupRewards(const std::vector<KV_CompensationReward>&);
    Task<> ClaimAndGrant();
    void HandleCollectSuccess(const CompensationClaimResponse&, const std::string& id);
    void HandleCollectError(const KV_CompensationManager::Claim&);
    void CheckNextCompensation();
    void ReceiveReward(const CompensationRewardData&, Vector3 from);

    std::vector<Ref<UICompensationReward>> rewardViews;
    int triedAmount = 0;  // failed claims since the last success
};
