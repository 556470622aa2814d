// The store's catalogue as designers write it: sections, each with a button of its own, and parts of them under a small heading.
// UIStore shows what they list in the order of the fields.
#pragma once
#include "engine/data/Template.h"
#include "game/economy/types.h"
#include "game/store/catalogue/StoreEntry.h"
#include "game/store/catalogue/StorePacks.h"

class BundleStoreData;
class LockAny;
class Sprite;

/// A part of a section.
class SubSectionData : public StoreEntry {
public:
    LocalizedString Description;
    Ref<Sprite> BannerSprite;   // beside its title
    bool HasCounter = false;    // its head shows a wallet
    ::Currency Currency = ::Currency::Money;
    bool HasPeriod = false;     // ... and how long it is the same
    Ref<Template> OtherObject;  // stands first, as it is
    std::vector<HeroStoreItemGroup> HeroStoreItemGroups;
    std::vector<Ref<BundleStoreData>> BundleItems;
    std::vector<CurrencyStoreItemGroup> CurrencyItems;
    std::vector<CurrencyStoreItem> BigCurrencyItems;        // one in a row
    std::vector<GroupItemStoreNoIAP> GroupItemStoreNoIAPs;
    std::vector<Ref<ItemStoreNoIAP>> BigItemStoreNoIAPs;    // one in a row
    std::vector<AlliesStoreGroup> AlliesStoreGroups;

    FIELDS(SubSectionData, StoreEntry, Description, BannerSprite, HasCounter, Currency, HasPeriod, OtherObject, HeroStoreItemGroups,
           BundleItems, CurrencyItems, BigCurrencyItems, GroupItemStoreNoIAPs, BigItemStoreNoIAPs, AlliesStoreGroups)
};

class SectionData : public SubSectionData {
public:
    Ref<::LockAny> LockAny;       // must be open too
    LocalizedString Button;       // its name in the row of sections
    Ref<Sprite> BookmarkSprite;   // and its picture there
    std::vector<Ref<SubSectionData>> SubSections;

    bool CheckUnlock() override;
    bool LockedAny() const;

    FIELDS(SectionData, SubSectionData, LockAny, Button, BookmarkSprite, SubSections)
};
