// A level of the season pass: what everybody gets, and what the premium pass adds. A list fills it anew for another level.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/ui/look/Words.h"
#include "game/progression/types.h"

class Button;
class Element;
class KV_SkeletalButton;
class Label;
class Picture;
class SurvivorPassManager;

class UISurvivorPassLevel : public Component {
public:
    /// One of its two rewards.
    struct Side {
        Ref<Element> panel;
        Ref<Picture> icon;
        Ref<Label> amount;
        Ref<SceneObject> claimed, lockIcon;
        Ref<KV_SkeletalButton> claimButton;
        SurfaceWord panelNormal, panelClaimed = "well";  // surfaces of the theme
        FIELDS(Side, NoBase, panel, icon, amount, claimed, lockIcon, claimButton, panelNormal, panelClaimed)
    };
    Usual<SurvivorPassManager> survivorPassManager{"SurvivorPass"};
    Side free, premium;
    Needed<Element> badge;
    Needed<Label> badgeText;
    Needed<SceneObject> nextRing;  // around the level that the player is on
    Needed<Button> buttonPurchasePremium;
    Usual<SharedVoidEvent> buyPremiumPass;

    void Setup(int passLevel);

    FIELDS(UISurvivorPassLevel, Component, survivorPassManager, free, premium, badge, badgeText, nextRing, buttonPurchasePremium, buyPremiumPass)

protected:
    void OnCreate() override;

private:
    void UpdateAll();
    void ShowReward(const Side&, SP_MissionType) const;
    void UpdateSide(const Side&, SP_MissionType) const;
    void Claim(const Side&, SP_MissionType);
    void OnClickPurchasePremium();
    int passLevel = 0;
};
