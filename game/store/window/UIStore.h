// The section "Store": a row of buttons, and for each of them a page that scrolls, built once from the StoreConfiguration. What is
// still locked is built too, and shown when its time comes. Its scene stays loaded from the first level on.
//
// Its source files: UIStore.cpp opens, closes and moves about, _Building makes the pages, _Items sells what costs no real money.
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
    KV_SharedIntReference levelUnlocked;            // from which on it is built
    Needed<SceneObject> page, contentBodies, buttonsContent;  // the page is off while the section is closed
    float buttonsOpenedPosition = 113.5f, buttonsClosedPosition = -250;  // of the row of buttons, when it is there and when it has slid away
    Needed<Template> uIStoreBody, buttonSection, banner, row, itemNoIAP, bigItemNoIAP, currencyPack, bigCurrencyPack, allyPack, heroEntry;
    KV_Dictionary<BundleType, Ref<Template>> bundles;  // one that is missing looks like a Normal one

    Usual<SharedBool> storeOpenedByClick;           // whoever opens it for a player's click says so
    Usual<SharedVoidEvent> onPurchaseBlackMarket;   // something was bought that costs no real money
    std::vector<Ref<TimedSupply>> timedsStore;
    Usual<KV_NotificationData> supplyIsHere;  // for the next of them, when the player goes

    void Open(const std::string& reference);
    void OnClickButton(int section);
    void ScrollToItem(const std::string& reference);
    void OpenClosePanelButtons(bool open);
    void CheckLockeds();
    void OnLevelChanged();                          // items may have become available
    bool IsBuilt() const { return !bodies.empty(); }
    int AmountPurchases() const { return purchases; }  // in this run, without real money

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
    struct LockedPart {  // and what appears when it opens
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

    std::vector<Ref<UIStoreBody>> bodies;            // one for each section, and so are the buttons
    std::vector<Ref<UIButtonSectionStore>> buttons;
    std::vector<LockedPart> locked;
    std::vector<Ref<UIBundleStore>> bundleCards;
    std::vector<Ref<UIStoreItemNoIAP>> items;
    int currentBody = 0, purchases = 0;
    std::string sectionToOpen;
    Tween scrollTween;
};
