// How the scripted player goes by the quests: he collects what is done, and asks the panel for the way.
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/scene/UIBuildingInfo.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"
#include "game/progression/quests/UIQuests.h"

static bool Tap(Hand& hand, bool whenDone) {
    auto* panel = TheWorld().Find<UIQuests>();
    return panel && panel->CanCollect() == whenDone && hand.Tap(panel->GetObject());
}
static bool CollectQuest(Hand& hand) { return Tap(hand, true); }
static bool AskForWay(Hand& hand) { return Tap(hand, false); }

/// In the camp he builds what the quest asks for before anything else.
static bool BuildForQuest(Hand& hand) {
    auto quest = QuestManager::CurrentQuestData();
    if (!quest || quest->QuestType != QuestType::UpgradeBuilding || QuestManager::GetUpdateQuestProgress().Completed) return false;
    auto wanted = CampSectionManager::Instance()->GetBuilding(quest->Building);
    for (auto* sign : TheWorld().FindAll<UIBuildingInfo>())
        for (auto& button : sign->structureButtons)
            if (sign->GetData() == wanted && button && button->IsInteractable() && Hand::FindPlace(button->GetObject())) return hand.Tap(button->GetObject());
    return false;
}

static const PlayerMove collectQuest("collects a quest", 1, CollectQuest);
static const PlayerMove buildForQuest("builds what the quest asks for", 5, BuildForQuest);
static const PlayerMove askForWay("asks where the quest leads", 15, AskForWay);
