#include "game/economy/stats/UpgradeManager.h"
#include "engine/data/Registry.h"
#include "engine/system/Application.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/economy/Spend.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"

REGISTER(UpgradeManager);

void UpgradeManager::OnCreate() {
    for (auto& stat : statConfigurationDatas) {
        stat->Initialize();
        if (stat->OnUpgrade) stat->OnUpgrade->Register(this, &UpgradeManager::Tell);
    }
    RaiseIfSet(onLoadUpgrades);
    OnChangeHero();
}

void UpgradeManager::OnFirstFrame() {
    TheHero().currentHero->onChange.Register(this, &UpgradeManager::OnChangeHero);
    OnChangeHero();  // the current hero is loaded after OnCreate()
}

void UpgradeManager::OnChangeHero() {
    auto& all = TheHero().heroes->View();
    int index = TheHero().currentHero->GetValue();
    if (index < 0 || index >= int(all.size())) return;
    const HeroData& hero = *all[index];
    for (auto& stat : statConfigurationDatas) {
        if (stat->Type == UpgradeType::Attack) stat->SetValue(hero.AttackValueConfiguration);
        if (stat->Type == UpgradeType::Health) stat->SetValue(hero.HealthValueConfiguration);
    }
    TheHero().onChangeAttackValues->Raise();
}

Ref<StatConfigurationData> UpgradeManager::Find(UpgradeType type) {
    if (Application::Get().HasEnded()) return nullptr;  // buttons still ask for their prices while the game closes
    auto self = Instance();
    auto found = std::ranges::find(self->statConfigurationDatas, type, [](auto& stat) { return stat->Type; });
    return found == self->statConfigurationDatas.end() ? nullptr : *found;
}

int UpgradeManager::GetLevel(UpgradeType type) {
    auto stat = Find(type);
    return stat ? stat->TimesPurchased() + 1 : 0;
}
double UpgradeManager::GetNextPrice(UpgradeType type) {
    auto stat = Find(type);
    return stat ? stat->GetNextPrice() : 0;
}
bool UpgradeManager::CanUpgrade(UpgradeType type) {
    auto stat = Find(type);
    return stat && stat->CanUpgrade();
}
bool UpgradeManager::CanPay(UpgradeType type) {
    return CanUpgrade(type) && Instance()->currency->Value() >= GetNextPrice(type);
}
bool UpgradeManager::IsInitialized(UpgradeType type) {
    auto stat = Find(type);
    return stat && stat->Initialized();
}

void UpgradeManager::Upgrade(UpgradeType type, bool save) {
    if (!CanPay(type) || !IsInitialized(type)) return;
    Currency currency = GameBoxHelper::GetCurrencyType(Instance()->currency);
    if (Spend(currency, GetNextPrice(type), "exchange", "stat_upgrade", Utility::ToSnakeCase(EnumName(type)))) Find(type)->Upgrade(save);
}

void UpgradeManager::ForceUpgrade(UpgradeType type) {
    if (CanUpgrade(type)) Find(type)->Upgrade(true);
}
void UpgradeManager::SaveUpgrade(UpgradeType type) {
    if (auto stat = Find(type)) stat->SaveData();
}
