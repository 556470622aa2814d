// The tab "Store": a row of buttons, and for each of them a page that scrolls, built once from the StoreConfiguration. Locked
// parts are built too, and shown when they unlock. The tab's scene stays loaded from the first level on.
//
// Its source files: UIStore.cpp opens, closes and scrolls, _Building makes the pages, _Items sells what costs no real money.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/store/types.h"
#include "game/ui/tabs/Tab.h"

class BundleStoreData;
class ItemStoreNoIAP;
class KV_NotificationData;
class SectionData;
class StoreEntry;
class SubSectionData;
class TimedSupply;
class UIBundleStore;
class UIButtonSectionStore;
class UIStoreBody;
class UIStoreItemNoIAP;

class UIStore : public Tab {
public:
    KV_SharedIntReference levelUnlocked;            // the pages are built from this level on
    Needed<SceneObject> page, contentBodies, buttonsContent;  // the page is inactive while the tab is closed
    float buttonsOpenedPosition = 113.5f, buttonsClosedPosition = -250;  // x of the row of buttons in the open and in the closed store
    Needed<Template> uIStoreBody, buttonSection, banner, row, itemNoIAP, bigItemNoIAP, currencyPack, bigCurrencyPack, allyPack, heroEntry;
    KV_Dictionary<BundleType, Ref<Template>> bundles;  // types without a template use that of Normal

    Usual<SharedBool> storeOpenedByClick;           // the player opened the store by a tap: set by the button, for analytics
    Usual<SharedVoidEvent> onPurchaseBlackMarket;   // raised when something was bought without real money
    std::vector<Ref<TimedSupply>> timedsStore;
    Usual<KV_NotificationData> supplyIsHere;  // tells a player who has left that the next of timedsStore is ready

    void Open(const std::string& reference);
    void OnClickButton(int section);
    void ScrollToItem(const std::string& reference);
    void OpenClosePanelButtons(bool open);
    void CheckLockeds();
    void OnLevelChanged();                          // checks every item's availability again
    bool IsBuilt() const { return !bodies.empty(); }
    int AmountPurchases() const { return purchases; }  // in this run of the game, without real money

    FIELDS(UIStore, Tab, levelUnlocked, page, contentBodies, buttonsContent, buttonsOpenedPosition, buttonsClosedPosition, uIStoreBody,
           buttonSection, banner, row, itemNoIAP, bigItemNoIAP, currencyPack, bigCurrencyPack, allyPack, heroEntry, bundles,
           storeOpenedByClick, onPurchaseBlackMarket, timedsStore, supplyIsHere)
    OPERATIONS(UIStore, Open, OpenClosePanelButtons)

protected:
    void OnTabStart() override;
    void OnOpen() override;
    void OnClose() override;
    void OnPause(bool isPaused) override;

private:
    struct LockedPart {  // an object that appears when its entry unlocks
        Ref<StoreEntry> entry;
        Ref<SceneObject> object;
    };

    // UIStore.cpp
    Routine StartUp();
    void ShowBody(int index);
    void Scroll(float to);

    // UIStore_Building.cpp
    void CreateStore();
    void CreateButton(const Ref<SectionData>&, int index);
    void CreatePart(const Ref<SubSectionData>&, UIStoreBody&);
    void HideLocked(const Ref<StoreEntry>&, SceneObject&);
    void CreateBundle(const Ref<BundleStoreData>&, UIStoreBody&, SceneObject& content);
    void ShowBundles();
    void CreateItems(const std::vector<Ref<ItemStoreNoIAP>>&, const Template&, SceneObject& content);

    // UIStore_Items.cpp
    void BuyNoIAPItem(const Ref<ItemStoreNoIAP>&, const Ref<UIStoreItemNoIAP>&);
    void GrantItem(ItemStoreNoIAP&, const Ref<UIStoreItemNoIAP>&, const std::string& reason);
    void ReceiveItem(const ItemStoreNoIAP&, const Ref<UIStoreItemNoIAP>&, const std::string& reason);

    std::vector<Ref<UIStoreBody>> bodies;            // one for each section, like the buttons
    std::vector<Ref<UIButtonSectionStore>> buttons;
    std::vector<LockedPart> locked;
    std::vector<Ref<UIBundleStore>> bundleCards;
    std::vector<Ref<UIStoreItemNoIAP>> items;
    int currentBody = 0, purchases = 0;
    std::string sectionToOpen;
    Tween scrollTween;
};
