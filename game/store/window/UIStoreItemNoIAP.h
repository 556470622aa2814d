// A card for an ItemStoreNoIAP: its picture, and its price or what unlocks it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "engine/ui/look/Words.h"
#include <functional>

class Button;
class Element;
class ItemStoreNoIAP;
class KV_SkeletalButton;
class KV_UIAlert;
class Label;
class Picture;
class RemoveAlertOnVisibleInScrollRect;
class UICouponOrVideo;
class WholeRow;

class UIStoreItemNoIAP : public Component {
public:
    Needed<Label> title, amountText, lockedText;
    Needed<Picture> icon;
    Needed<Element> background;
    SurfaceWord lockedSurface = "well";
    Needed<KV_SkeletalButton> skeletalButton;
    Needed<UICouponOrVideo> videoButton;    // replaces skeletalButton for items that cost a coupon or a video
    Needed<SceneObject> unlockedContent, lockedContent, max;
    Ref<Button> lockedButton;               // opens the window that shows which rank a rarity needs, and the player's progress
    Usual<SharedVoidEvent> openStoreSupplyChances, openStoreCrateChances;
    Ref<SceneObject> ready;                 // a glow while the item is free
    Ref<WholeRow> wholeTile;                // makes the whole card a button meanwhile; an item with a price is only bought by its button
    Ref<KV_UIAlert> uIAlert;
    Ref<RemoveAlertOnVisibleInScrollRect> removeAlert;
    LocalizedString freeText;

    void Setup(const Ref<ItemStoreNoIAP>&, std::function<void()> onClick);
    void CheckAvailability();
    void Refresh();
    Vector3 PositionIcon() const;
    const Ref<ItemStoreNoIAP>& Data() const { return data; }
    bool IsAvailable() const { return available; }

    FIELDS(UIStoreItemNoIAP, Component, title, amountText, lockedText, icon, background, lockedSurface, skeletalButton, videoButton,
           unlockedContent, lockedContent, max, lockedButton, openStoreSupplyChances, openStoreCrateChances, ready, wholeTile, uIAlert, removeAlert,
           freeText)

protected:
    void OnEnable() override;
    void OnFrame() override;

private:
    void ShowRanks();
    void ShowThing();
    void ShowAmount();
    void ShowPrice();

    Ref<ItemStoreNoIAP> data;
    bool available = false;
    Interval refresh = Interval::FromNowOn(1);  // of the time left for a supply
};
