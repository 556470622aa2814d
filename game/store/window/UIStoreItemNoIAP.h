// A card of the store for what costs no real money: what it is, what it costs now, or until when it is closed.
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
    Needed<UICouponOrVideo> videoButton;    // in its place, for what costs a coupon or a video
    Needed<SceneObject> unlockedContent, lockedContent, max;
    Ref<Button> lockedButton;               // shows which rank a rarity needs, and how far he is
    Usual<SharedVoidEvent> openStoreSupplyChances, openStoreCrateChances;
    Ref<SceneObject> ready;                 // glows while it costs nothing
    Ref<WholeRow> wholeTile;                // takes a tap anywhere on it then; what has a price is only bought by its button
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
    void ShowPrice();

    Ref<ItemStoreNoIAP> data;
    bool available = false;
    Interval refresh = Interval::FromNowOn(1);  // of a supply that isn't ready
};
