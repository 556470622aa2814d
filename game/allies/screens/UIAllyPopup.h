// The popup about one ally: how it fights, its looks at higher tiers, and the buttons to merge or discard it. For a kind that the player
// doesn't own, it says where it is found. To open it, raise TheAllies().showAllyPopup.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "engine/ui/Button.h"
#include "game/allies/screens/UIPopupAllyData.h"
#include "game/hero/weapons/WeaponProperties.h"
#include "game/ui/render/UIRenderZone.h"
#include "game/ui/windows/UIWindow.h"

class AlliesManager;
class KV_SkeletalButton;
class Label;
class Picture;
class RenderAlly;
class TabData;
class UIPopupProperties;
class UIRarity;

class UIAllyPopup : public UIWindow {
public:
    Usual<WeaponProperties> weaponFeatures;
    Usual<TabData> alliesTab;  // the popup closes with it
    Needed<Label> allyNameText, tierText, typeText, weaponNameText, dpsText, weaponHitDamageText, atkSpeedText, weaponRangeText;
    Needed<Picture> typeIcon, weaponIcon;
    Needed<UIRarity> rarity;
    Needed<SceneObject> allyImage;
    Ref<SceneObject> allyImageAnimation; // flies back to the card from which the player came
    std::vector<Ref<SceneObject>> looks; // one for each look of the ally, with nodes "Face", "Ring" and "Later"
    std::vector<Ref<Button>> propertyButtons;
    Needed<UIPopupProperties> uIPopupProperties;
    Needed<KV_SkeletalButton> buttonUpgrade, buttonDiscard;
    Needed<SceneObject> choices;         // parent of both buttons
    Needed<Label> foundText;             // shown in their place, for a kind
    Needed<Template> templateStage;      // a UIRenderZone, on which the ally turns
    LocalizedString LOC_NoMerges, LOC_CantDiscard;
    TextWith<1> LOC_Found = "ally.Found"_text;

    void Show(const UIPopupAllyData&);
    void OnClickUpgrade();
    void OnClickDiscard();

    FIELDS(UIAllyPopup, UIWindow, weaponFeatures, alliesTab, allyNameText, tierText, typeText,
           weaponNameText, dpsText, weaponHitDamageText, atkSpeedText, weaponRangeText, typeIcon, weaponIcon, rarity, allyImage,
           allyImageAnimation, looks, propertyButtons, uIPopupProperties, buttonUpgrade, buttonDiscard, choices, foundText, templateStage,
           LOC_NoMerges, LOC_CantDiscard)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void ShowKind();
    void ShowWhereFound();
    void UpdateVisual();
    void ShowLooks();
    void ConfigureProperties();
    RenderAlly* FindOnStage() const;
    void OnDiscardAlly();
    void OnCancelDiscardAllies();
    void DoAllyAnimation();
    void EndRender();

    Ref<UIRenderZone> stage;
    UIPopupAllyData data;
    std::vector<WeaponProperty> properties;
    bool needUnpauseInputAllies = false, isDiscarding = false;
};
