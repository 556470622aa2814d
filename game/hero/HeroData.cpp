#include "game/hero/HeroData.h"
#include "engine/data/Registry.h"
#include "engine/ui/Sprite.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/core/library/Utility.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Reward.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/economy/stats/StatConfigurationData.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/KnackData.h"
#include "game/hero/training/HeroTree.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(HeroData);
REGISTER_AS(SharedVariable<Ref<HeroData>>, HeroDataVariable);
REGISTER_AS(SharedVariable<std::vector<Ref<HeroData>>>, HeroDataValueList);

int HeroData::GetKnackPercent() const { return Knacks.empty() ? 0 : int(std::round((Knacks[0]->Percent - 1) * 100)); }

bool HeroData::Locked() const {
    if (!heroSave || std::exchange(checkLocked, true)) return locked;
    if (!heroSave->HasKey("Locked")) heroSave->Set("Locked", NeedPurchase);
    return locked = heroSave->Get("Locked", NeedPurchase);
}

void HeroData::Purchase() {
    if (!Locked()) return;
    PurchaseConfiguration.Buy([hero = Ref<HeroData>(this)] {
        if (!hero) return;
        hero->Unlock();
        UIPopupReward::Show(hero->Name.Get(), hero->RenderMenuData);
    }, "exchange", "hero_store", "");
}

void HeroData::Unlock() {
    if (!Locked()) return;
    locked = false;
    heroSave->Set("Locked", false);
    if (!Alert.empty()) KV_AlertManager::AddAlert(Alert);
    onPurchase.Raise();
}

static void PayInstead(const HeroData& hero) {
    const Purchase& price = hero.PurchaseConfiguration;
    if (price.Price != Purchase::PriceType::Currency) return;
    GameBoxHelper::GetCurrency(price.Currency)->Earn(price.Value);
    GameBoxHelper::SendInfoEarn(price.Currency, double(price.Value), "hero_store", Utility::ToSnakeCase(hero.NameTrack), "exchange");
    UIPopupReward::Show(KV_KiloFormat::FormatNumberNoCase(price.Value), std::string(EnumName(price.Currency)), "hero.IsWithYou"_text.Get(hero.Name.Get()));
}

void HeroData::Give() {
    if (Locked()) Unlock();
    else PayInstead(*this);
}

static const RewardWay giveHero(RewardType::Hero, [](const Reward& reward, const RewardDrops&) {
    if (!reward.hero) return;
    bool isNew = reward.hero->Locked();
    reward.hero->Give();
    if (isNew) UIPopupReward::Show(reward.hero->Name.Get(), reward.hero->RenderMenuData);
});
