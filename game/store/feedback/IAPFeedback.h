// Thanks for a purchase, and shows what has come. What only an event grants has a screen of its own.
#pragma once
#include "engine/data/Template.h"
#include "game/ui/windows/UIGenericWindow.h"

struct StoreProduct;
enum class WeaponSet;

class IAPFeedback : public UIGenericWindow {
public:
    Needed<Template> templateItem;                  // with a UIBundleItem
    Needed<SceneObject> contentItems, itemsTitle;   // what was bought
    Needed<SceneObject> firstReward;                // what the first purchase brings on top
    float delayAnimation = 0.4f;                    // true seconds: windows that end with a purchase close first

    FIELDS(IAPFeedback, UIGenericWindow, templateItem, contentItems, itemsTitle, firstReward, delayAnimation)

protected:
    void OnStart() override;
    void OnClose() override;

private:
    void OnPurchaseComplete(const StoreProduct&);
    void OnFirstReward();
    void OpenSoon();
    Routine OpenInTurn(bool isOverWindow);
    Routines::Id opening = 0;
    std::vector<WeaponSet> drawnCards;  // shown one by one when he goes on
};
