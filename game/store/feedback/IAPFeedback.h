// After a purchase: coupons come out of a chest, over the battle. For a pack that holds anything else a window thanks, and lists all that
// has come; what only an event grants has a screen of its own.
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
    Needed<SceneObject> contentItems, itemsTitle;   // what was bought
    Needed<SceneObject> firstReward;                // what the first purchase brings on top
    float delayThanks = 0.4f;                       // true seconds: windows that end with a purchase close first
    KV_Dictionary<Currency, Ref<UICouponsAnimation>> currencyAnimations;
    float delayAnimation = 3;                       // true seconds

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
    std::vector<Ref<UICouponsAnimation>> animations;  // to be seen
    std::vector<WeaponSet> drawnCards;  // shown one by one when he goes on
};
