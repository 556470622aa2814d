/*
 * Presents a hero with one way to get it, chosen by the entry's purchase type. Setup writes the
 * texts and subscribes UpdatePurchased to the hero and, for a price in currency, to the balance.
 * UpdatePurchased then switches between the purchase buttons and the purchased mark.
 */
#include "game/store/window/UIHeroStore.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"
#include "game/hero/screens/UIHeroSelect.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"
#include "game/ui/render/StillPicture.h"

REGISTER(UIHeroStore);

void UIHeroStore::Setup(const HeroStoreItem& entry) {
    // Kept as a member because UpdatePurchased, OnEnable and PackName read it after Setup has
    // returned.
    data = entry;
    HeroData& hero = *entry.HeroData;
    nameText->SetLocalized(hero.Name);
    descriptionText->SetLocalized(hero.KnackDescription, hero.GetKnackPercent());
    knackImage->SetSprite(hero.KnackIcon);
    tierText->SetText(UIHeroSelect::GetRankText(hero.Rank));
    // Every rank other than A and S gets the "Legendary" surface.
    panelImage->SetSurface(hero.Rank == HeroRank::A ? "Rare" : hero.Rank == HeroRank::S ? "Epic" : "Legendary");
    hero.Register(this, &UIHeroStore::UpdatePurchased);
    if (entry.TypePurchase == HeroStoreItem::Type::IAP) iapButton->SetProduct(entry.IAPItem);
    // Refreshes the price on the button whenever the balance changes.
    if (hero.PurchaseConfiguration.Price == Purchase::PriceType::Currency)
        GameBoxHelper::GetCurrency(hero.PurchaseConfiguration.Currency)->AmountChangedEvent.Register(this, &UIHeroStore::UpdatePurchased);
    // The callback holds its own reference to the hero and needs nothing from the card.
    buyButton->SetupOnClick([bought = entry.HeroData] { bought->Purchase(); });
    UpdatePurchased();
}

void UIHeroStore::OnEnable() {
    // The object may be enabled before Setup has given it a hero.
    if (!data.HeroData) return;
    StillPicture::Show(*iconImage, data.Stage);
    UpdatePurchased();
}

void UIHeroStore::UpdatePurchased() {
    bool isLocked = data.HeroData->Locked();
    purchased->SetActive(!isLocked);
    // The three types exclude each other, so a locked hero has at most one button, and an unlocked
    // one has only the purchased mark.
    buyButton->SetActive(isLocked && data.TypePurchase == HeroStoreItem::Type::NoIAP);
    iapButton->SetActive(isLocked && data.TypePurchase == HeroStoreItem::Type::IAP);
    if (openDailyRewardButton) openDailyRewardButton->SetActive(isLocked && data.TypePurchase == HeroStoreItem::Type::DailyReward);
    buyButton->ShowPrice(data.HeroData->PurchaseConfiguration);
}

std::string UIHeroStore::PackName() const { return data.IAPItem ? data.IAPItem->GetPackName() : ""; }
