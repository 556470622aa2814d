#include "game/progression/missions/MissionRequirements.h"
#include "engine/data/Content.h"
#include "engine/data/Registry.h"
#include "engine/shared/Hear.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/core/registry/AssetsBox.h"
#include "game/core/time/DailyTime.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/Period.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/earnings/SkillMoney.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/catalogue/ItemStoreNoIAP.h"
#include "game/store/supplies/TimedSupply.h"

REGISTER(KV_RequirementAllies);
REGISTER(KV_RequirementSharedEvent);
REGISTER(KV_RequirementChallenge);
REGISTER(KV_RequirementBuildingUpgrade);
REGISTER(KV_RequirementGatherResources);
REGISTER(KV_RequirementExpeditions);
REGISTER(KV_RequirementCompleteAllMissions);
REGISTER(KV_RequirementLogin);
REGISTER(KV_RequirementOpenCrates);
REGISTER(KV_RequirementUpgradePerks);
REGISTER(KV_RequirementOpenSupplies);
REGISTER(KV_RequirementTimedSupply);
REGISTER(KV_RequirementPurchaseBlackMarket);
REGISTER(KV_RequirementUpgradeStat);
REGISTER(KV_RequirementUpgradeWeapon);

void KV_RequirementAllies::Listen(bool isOn) {
    auto& event = actionType == ActionType::Recruit ? TheAllies().roster->OnRecruit : TheAllies().roster->OnMerge;
    ::Hear(event, isOn, this, &KV_RequirementAllies::CountAlly);
}

void KV_RequirementAllies::CountAlly(const SavedAlly& ally) {
    if (anyAllyType || TheAllies().roster->GetAllyData(*ally)->Type == allyType) Track();
}

void KV_RequirementSharedEvent::Listen(bool isOn) {
    Handler<> count(this, &KV_RequirementSharedEvent::Count);
    for (auto& event : sharedEvents) isOn ? event->RegisterPlain(count) : event->UnregisterPlain(count);
}

void KV_RequirementChallenge::Listen(bool isOn) {
    ::Hear(ChallengeManager::OnWinChallenge(), isOn, this, &KV_RequirementChallenge::CountWin);
}

void KV_RequirementChallenge::CountWin(ChallengeType won, int difficulty) {
    if ((anyChallenge || won == challengeType) && Counts(difficulty)) Track();
}

void KV_RequirementBuildingUpgrade::Listen(bool isOn) { Hear(CampSectionManager::Instance()->onBuildingLevelUp, isOn); }
bool KV_RequirementBuildingUpgrade::IsExhausted() const { return std::ranges::all_of(Statics<Content>().All<BuildingData>(), &BuildingData::Maxed); }

void KV_RequirementGatherResources::Listen(bool isOn) { Hear(CampSectionManager::Instance()->OnGatherResources, isOn); }

void KV_RequirementExpeditions::Listen(bool isOn) { Hear(ExpeditionManager::Instance()->onCollectExpedition, isOn); }

void KV_RequirementCompleteAllMissions::Listen(bool isOn) { Hear(missionsManager->OnAnyMissionClaimed, isOn); }

/// Counts today if the game was started on a new day. That can still be seen: DailyTime begins the new day only some seconds after the
/// start, so until then NewDay() is in the past.
void KV_RequirementLogin::Initialize() {
    KV_MissionRequirementSO::Initialize();
    isCounted = InternetTimeHelper::TimeNow() >= DailyTime::NewDay() && (isCounted || RememberDay());
    if (isCounted) Track();
}

/// False if this day was counted already: the game may have been killed after that, and before DailyTime moved its mark.
bool KV_RequirementLogin::RememberDay() const {
    Period day(*AssetsBox::i()->PlayerConfigs, "CountedDay" + name, Day::Shared);
    if (!day.IsOver()) return false;
    day.Begin();
    return true;
}

void KV_RequirementLogin::OnCreateMission() {
    madeAt = InternetTimeHelper::TimeNow();
    if (!isCounted) Track();
}

void KV_RequirementLogin::Listen(bool isOn) {
    ::Hear(DailyTime::OnNewDay(), isOn, this, &KV_RequirementLogin::BeginDay);
}

/// Counts a day that begins during play, unless the set was made with it: then OnCreateMission has counted the day.
void KV_RequirementLogin::BeginDay() {
    if (RememberDay() && InternetTimeHelper::TimeNow() - madeAt > TimeSpan::FromMinutes(1)) Track();
}

void KV_RequirementOpenCrates::Listen(bool isOn) { Hear(ThePerks().OnOpenPerkCrate, isOn); }
void KV_RequirementUpgradePerks::Listen(bool isOn) { Hear(ThePerks().OnUpgradePerk, isOn); }
bool KV_RequirementUpgradePerks::IsExhausted() const { return ThePerks().AreAllMaxed(); }
void KV_RequirementOpenSupplies::Listen(bool isOn) { Hear(*TheEconomy().onOpenSupply, isOn); }
void KV_RequirementTimedSupply::Listen(bool isOn) { Hear(timedSupply->OnCollect, isOn); }
void KV_RequirementUpgradeWeapon::Listen(bool isOn) { Hear(WeaponManager::OnUpgradeWeapon(), isOn); }

/// Counts a supply that the player fetched just before the set began: he might not get another one in time.
void KV_RequirementTimedSupply::OnCreateMission() {
    if (!timedSupply->CanCollect()) Track();
}

void KV_RequirementPurchaseBlackMarket::Listen(bool isOn) {
    for (auto& item : items) Hear(item->OnPurchaseObserver, isOn);
}

/// True if the next upgrade costs more than mostKills kills bring. From level 4000 on the dead pay no more than before, while
/// each upgrade costs more than the last: soon a single one would take a whole day.
bool KV_RequirementUpgradeStat::IsExhausted() const {
    constexpr double mostKills = 200;
    auto& money = *totalIncomePerKill->EnemyStats->MoneyAward;
    if (!money.Initialized()) money.Initialize();
    return std::ranges::none_of(EnumNames<UpgradeType>(), [&](auto& stat) {
        auto type = UpgradeType(stat.second);
        return (upgradeAny || type == upgradeType) && UpgradeManager::GetNextPrice(type) <= totalIncomePerKill->RoadIncome(mostKills);
    });
}

void KV_RequirementUpgradeStat::Listen(bool isOn) {
    for (auto type : {UpgradeType::Income, UpgradeType::Attack, UpgradeType::Health}) {
        if (!upgradeAny && type != upgradeType) continue;
        if (isOn) UpgradeManager::RegisterOnUpgradeAction(type, this, &KV_RequirementUpgradeStat::Count);
        else UpgradeManager::UnregisterOnUpgradeAction(type, this, &KV_RequirementUpgradeStat::Count);
    }
}
