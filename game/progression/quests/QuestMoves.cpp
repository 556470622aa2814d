// How the scripted player follows the quests: he collects rewards, and taps the quest panel to be shown the way.
#include "engine/object/World.h"
#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/scene/UIBuildingInfo.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/economy/supplies/UISupplyButton.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/perks/screens/UIPerkEquipment.h"
#include "game/perks/screens/UIPerkPropeties.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"
#include "game/progression/quests/UIQuests.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

static bool Tap(Hand& hand, bool whenDone) {
    auto* panel = TheWorld().Find<UIQuests>();
    return panel && panel->CanCollect() == whenDone && hand.Tap(panel->GetObject());
}
static bool CollectQuest(Hand& hand) { return Tap(hand, true); }

static Ref<BuildingData> FindWantedBuilding() {
    auto quest = QuestManager::CurrentQuestData();
    if (!quest || quest->QuestType != QuestType::UpgradeBuilding || !CampSectionManager::HasInstance()) return nullptr;
    return CampSectionManager::Instance()->GetBuilding(quest->Building);
}

/// The quest for which the scripted player last asked the way, and when.
struct AskedQuest {
    int quest = -1;
    double at = 0;
};

/// Taps the panel to be shown the way. Not if he was shown it lately, or if it leads to the camp, where he can't pay yet.
static bool AskForWay(Hand& hand) {
    constexpr double forgets = 180;  // seconds
    auto& asked = Statics<AskedQuest>();
    if (asked.quest == QuestManager::CurrentQuest() && Time::Unscaled() - asked.at < forgets) return false;
    auto quest = QuestManager::CurrentQuestData();
    auto building = FindWantedBuilding();
    if ((building && !building->CanBeRaised()) || (quest && quest->QuestType == QuestType::CampLevel) || !Tap(hand, false)) return false;
    asked = {QuestManager::CurrentQuest(), Time::Unscaled()};
    return true;
}

/// In the camp he first builds what the quest asks for.
static bool BuildForQuest(Hand& hand) {
    auto wanted = FindWantedBuilding();
    if (!wanted || QuestManager::IsCurrentDone()) return false;
    for (auto* sign : TheWorld().FindAll<UIBuildingInfo>())
        for (auto& button : sign->structureButtons)
            if (sign->GetData() == wanted && button && button->IsInteractable() && Hand::FindPlace(button->GetObject())) return hand.Tap(button->GetObject());
    return false;
}

static bool CanRiseForQuest(const Ref<PerkSO>& perk, const QuestData& quest) {
    return perk && perk->rarity == quest.Rarity && perk->Level() < quest.RequirementValue && perk->GetUpgradeStatus() == PerkSO::PerkUpgradeStatus::CanUpgrade;
}

/// On the perks' page he spends materials on perks that the quest asks for, and opens crates for ingots.
static bool UpgradePerkForQuest(Hand& hand) {
    auto quest = QuestManager::FindOpen(QuestType::UpgradePerks);
    auto* popup = TheWorld().Find<UIPerkPropeties>();
    if (!quest || !popup) return false;
    if (popup->IsOpen()) return CanRiseForQuest(popup->uiPerk->Perk(), *quest) && hand.Tap(popup->upgrade->GetObject());
    for (auto* card : TheWorld().FindAll<UIPerkEquipment>())
        if (CanRiseForQuest(card->Perk(), *quest) && hand.Tap(card->GetObject())) return true;
    auto& perks = ThePerks();
    for (auto* crates : TheWorld().FindAll<UISupplyButton>())
        if (&*crates->supplyDrop == &perks && (perks.CanUseBank() || perks.CanBuyCrate()) && hand.Tap(crates->button->GetObject())) return true;
    return false;
}

static const PlayerMove collectQuest("collects a quest", 1, CollectQuest);
static const PlayerMove buildForQuest("builds what the quest asks for", 5, BuildForQuest);
static const PlayerMove upgradePerkForQuest("upgrades a perk that the quest asks for", 1.5f, UpgradePerkForQuest);
static const PlayerMove askForWay("asks where the quest leads", 15, AskForWay);
