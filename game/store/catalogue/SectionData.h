// The store's catalogue as designers write it: sections, each with a button of its own, and their parts, each under a small
// heading. UIStore builds the contents in the order of the fields.
#pragma once
#include "engine/data/Template.h"
#include "game/economy/types.h"
#include "game/store/catalogue/StoreEntry.h"
#include "game/store/catalogue/StorePacks.h"

class BundleStoreData;
class LockAny;
class Sprite;

/// A part of a section, under a heading of its own.
class SubSectionData : public StoreEntry {
public:
    LocalizedString Description;
    Ref<Sprite> BannerSprite;   // beside the title
    bool HasCounter = false;    // the heading shows the player's amount of Currency
    ::Currency Currency = ::Currency::Money;
    bool HasPeriod = false;     // the heading shows how long today's cards stay
    Ref<Template> OtherObject;  // an object of its own, placed first
    std::vector<HeroStoreItemGroup> HeroStoreItemGroups;
    std::vector<Ref<BundleStoreData>> BundleItems;
    std::vector<CurrencyStoreItemGroup> CurrencyItems;
    std::vector<CurrencyStoreItem> BigCurrencyItems;        // each in a row of its own
    std::vector<GroupItemStoreNoIAP> GroupItemStoreNoIAPs;
    std::vector<Ref<ItemStoreNoIAP>> BigItemStoreNoIAPs;    // each in a row of its own
    std::vector<AlliesStoreGroup> AlliesStoreGroups;

    FIELDS(SubSectionData, StoreEntry, Description, BannerSprite, HasCounter, Currency, HasPeriod, OtherObject, HeroStoreItemGroups,
           BundleItems, CurrencyItems, BigCurrencyItems, GroupItemStoreNoIAPs, BigItemStoreNoIAPs, AlliesStoreGroups)
};

class SectionData : public SubSectionData {
public:
    Ref<::LockAny> LockAny;       // must be open too, if set
    LocalizedString Button;       // the name on the section's button
    Ref<Sprite> BookmarkSprite;   // the picture on that button
    std::vector<Ref<SubSectionData>> SubSections;

    bool CheckUnlock() override;
    bool LockedAny() const;

    FIELDS(SectionData, SubSectionData, LockAny, Button, BookmarkSprite, SubSections)
};
