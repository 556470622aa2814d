/*
 * Fills a heading from a SubSectionData and hides what the part doesn't use. After Setup only the
 * time left changes, and OnFrame rewrites it once a second.
 */
#include "game/store/window/UIBannerStore.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/economy/KV_WalletPanel.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/SectionData.h"
#include "game/store/catalogue/StoreConfiguration.h"

REGISTER(UIBannerStore);

void UIBannerStore::Setup(const SubSectionData& part) {
    head->SetActive(!part.Title.IsEmpty());
    titleText->SetLocalized(part.Title);
    bannerImage->GetObject().SetActive(bool(part.BannerSprite));
    bannerImage->SetSprite(part.BannerSprite);
    descriptionText->GetObject().SetActive(!part.Description.IsEmpty());
    descriptionText->SetLocalized(part.Description);
    time->SetActive(part.HasPeriod);
    // The wallet's icon is read even if HasCounter is false, so each part needs a currency that
    // yields a wallet.
    auto wallet = GameBoxHelper::GetCurrency(part.Currency);
    counter->currency = wallet;
    counterImage->SetSprite(wallet->Icon());
    counter->GetObject().SetActive(part.HasCounter);
}

void UIBannerStore::OnFrame() {
    if (!time->IsActiveSelf() || !refresh.IsDue()) return;
    TimeSpan left = TheStore().catalogue->GetTimeLeft();
    // With no time left, zero included, the text for the next start replaces the countdown.
    timeText->SetText(left > TimeSpan() ? GameBoxHelper::SimpleTimeText(left) : LOC_NextStart.Get());
}
