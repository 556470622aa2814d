// The three stats that the player upgrades with money: income, attack and health. Use the static functions.
#pragma once
#include "game/core/pools/Singleton.h"
#include "game/economy/stats/StatConfigurationData.h"

class KV_Currency;

class UpgradeManager : public Singleton<UpgradeManager> {
public:
    std::vector<Ref<StatConfigurationData>> statConfigurationDatas;
    Needed<KV_Currency> currency;
    Usual<SharedVoidEvent> onLoadUpgrades;

    Event<> OnUpgrade;  // any stat was upgraded

    static Ref<StatConfigurationData> Find(UpgradeType);
    static int GetLevel(UpgradeType);          // 1: nothing was bought; 0: there is no such stat
    static double GetNextPrice(UpgradeType);
    static bool CanUpgrade(UpgradeType);
    static bool CanPay(UpgradeType);
    static void Upgrade(UpgradeType, bool save = true);  // for money; does nothing without enough of it
    static void ForceUpgrade(UpgradeType);               // free
    static void SaveUpgrade(UpgradeType);
    static bool IsInitialized(UpgradeType);
    template <class T, class Does>
    static void RegisterOnUpgradeAction(UpgradeType type, T* receiver, Does does) {
        if (auto stat = Find(type); stat && stat->OnUpgrade) stat->OnUpgrade->Register(receiver, does);
    }
    template <class T, class Does>
    static void UnregisterOnUpgradeAction(UpgradeType type, T* receiver, Does does) {
        if (auto stat = HasInstance() ? Find(type) : nullptr; stat && stat->OnUpgrade) stat->OnUpgrade->Unregister(receiver, does);
    }

    FIELDS(UpgradeManager, Singleton<UpgradeManager>, statConfigurationDatas, currency, onLoadUpgrades)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    int GetOrder() const override { return -60; }

private:
    void OnChangeHero();
    void Tell() { OnUpgrade.Raise(); }
};
