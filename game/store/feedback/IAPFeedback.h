// The feedback after a purchase. Coupons fly out of a chest, over the battle. For a pack with anything else, a window thanks the
// player and lists its contents, except for what an event grants: that has a screen of its own.
#pragma once
#include "engine/data/Template.h"
#include "engine/time/Tween.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/types.h"
#include "game/ui/windows/UIGenericWindow.h"

class UICouponsAnimation;
class IAPItemData;
struct IAPItem;
struct StoreProduct;
enum class WeaponSet;

class IAPFeedback : public UIGenericWindow {
public:
    Needed<Template> templateItem;                  // with a UIBundleItem
    Needed<SceneObject> contentItems, itemsTitle;   // the list of what was bought
    Needed<SceneObject> firstReward;                // shown when the first purchase has brought its bonus
    float delayThanks = 0.4f;                       // real seconds, in which windows that end with a purchase close
    KV_Dictionary<Currency, Ref<UICouponsAnimation>> currencyAnimations;
    float delayAnimation = 3;                       // real seconds

    FIELDS(IAPFeedback, UIGenericWindow, templateItem, contentItems, itemsTitle, firstReward, delayThanks, currencyAnimations, delayAnimation)

protected:
    void OnStart() override;
    void OnClose() override;

private:
    void OnPurchaseComplete(const StoreProduct&);
    void List(const IAPItemData&);
    bool NeedsThanks(const IAPItem&) const;
    void PlayAnimations();
    Routine PlayOneByOne(std::vector<Ref<UICouponsAnimation>>);
    void OnFirstReward();
    void OpenSoon();
    void OpenIfAny();

    Tween thanks;
    std::vector<Ref<UICouponsAnimation>> animations;  // still to be played
    std::vector<WeaponSet> drawnCards;  // shown one by one after the window closes
};
