// A row of the season pass's page: a level's reward for everybody, and that of the premium pass. The list reuses it for other levels.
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
    /// One of the row's two rewards.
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
    Needed<SceneObject> nextRing;  // shown round the player's current level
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
