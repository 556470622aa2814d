/*
 * Picks the moment to ask the player for notifications. On the first frame it prepares the manager
 * and, unless the player was asked before, ties a set of game events to texts, some with a
 * condition. The first event whose condition holds disarms all of them and queues the popup for
 * the next level break. It also logs which notification, if any, opened the game.
 */
#include "game/services/notifications/PushNotificationManagerGO.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/core/library/Utility.h"
#include "game/hero/HeroBoard.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/progression/resilience/ResilienceRewardsManagerSO.h"
#include "game/progression/resilience/ResilienceSteps.h"
#include "game/ui/notifications/KV_NotificationOpenTracker.h"
#include "game/core/reminders/PushNotificationExtensions.h"
#include "game/core/reminders/PushNotificationManagerSO.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(PushNotificationManagerGO);

static void TellWhatOpenedTheGame() {
    auto* tracker = TheWorld().Find<KV_NotificationOpenTracker>();
    if (!tracker || !tracker->WasOpenByNotification()) return;
    // The tracker keeps the id in lower case, while the name is looked up here in upper case.
    std::string id = Utility::ToUpper(tracker->CampaignId());
    Log::Info("[PushNotification] The player came by {} {}", id, PushNotificationManagerSO::GetPNNameByID(id));
}

void PushNotificationManagerGO::OnFirstFrame() {
    pushNotificationManager->Init();
    if (pushNotificationManager->IsUnanswered())
        LevelBreak::Ask(Occasion::Question, Moment::Break, {pushNotificationManager.Get(), &PushNotificationManagerSO::AskAgain});
    // Without the switch, or after an earlier try, no handler is registered in this run.
    if (pushNotificationManager->pn_triggers->GetValue() && !pushNotificationManager->TriedConvince()) EnableTriggers();
    TellWhatOpenedTheGame();
}

void PushNotificationManagerGO::EnableTriggers() {
    areTriggersEnabled = true;
    using Condition = bool (PushNotificationManagerGO::*)() const;
    // The handler keeps a reference to the text and a bare pointer to the method name. Pass only
    // members of this object and string literals; a temporary would be gone when the event comes.
    auto on = [this](auto& event, const char* method, const LocalizedString& text, Condition holds = nullptr) {
        // The condition is tested when the event comes. If it fails, Ask isn't reached and the
        // triggers stay armed for later events.
        event.Register(this, [this, method, &text, holds] { if (!holds || (this->*holds)()) Ask(method, text); });
    };
    on(*onWheelClaimed, "trigger_wheel_spin", LOC_WheelSpin);
    on(*TheProgression().onOpenChallengeMenuNoKeys, "trigger_keys_finished", LOC_KeyFinished, &PushNotificationManagerGO::IsCalledForKeys);
    on(campTab->OnClose, "trigger_keys_finished", LOC_CampExit, &PushNotificationManagerGO::IsCalledForStorages);
    on(*TheCamp().onStartConstructionOrUpgradeBuild, "trigger_camp_construction", LOC_CampConstruction, &PushNotificationManagerGO::IsCalledForBuilding);
    on(dailyMissions->OnCollectLastAccumulationReward, "trigger_daily_mission_accumulation", LOC_DailyMission);
    on(survivorPassManager->OnClaimMission, "trigger_pass_missions", LOC_PassMission, &PushNotificationManagerGO::HasClaimedPassMissions);
    on(resilienceRewardsManager->OnStartClaim, "trigger_resilience_rewards", LOC_ResilienceRewards, &PushNotificationManagerGO::WaitsLongForGift);
    on(*TheHero().onStartLongerTraining, "trigger_training_start", LOC_TrainingStart);
}

void PushNotificationManagerGO::Ask(const char* method, const LocalizedString& text) {
    // Reads and clears the flag in one step, so one request at most gets through. The handlers
    // stay registered but end here from then on, even before the popup has appeared.
    if (!std::exchange(areTriggersEnabled, false)) return;
    // The text is fetched when the break comes, not when the event does.
    auto ask = [this, method, text] { pushNotificationManager->RequestPushNotificationPopup(method, text.Get()); };
    LevelBreak::Ask(Occasion::Question, Moment::Break, {this, ask});
}

// Conditions of the triggers: the player is asked only if a notification would come for what he waits for.
bool PushNotificationManagerGO::IsCalledForKeys() const { return PushNotificationExtensions::IsWorthACall(ChallengeManager::Instance()->GetTimeToKeys()); }
bool PushNotificationManagerGO::IsCalledForStorages() const {
    return PushNotificationExtensions::IsWorthACall(CampSectionManager::Instance()->GetTimeUntilAllFull());
}
bool PushNotificationManagerGO::IsCalledForBuilding() const {
    auto& camp = *CampSectionManager::Instance();
    // At least three sections must be constructed, and the longest work must be worth a
    // notification.
    return camp.GetAmountConstructed() > 2 && PushNotificationExtensions::IsWorthACall(camp.GetLongestWork());
}

bool PushNotificationManagerGO::HasClaimedPassMissions() const {
    auto& missions = survivorPassManager->DailyMissions();
    auto claimed = std::size_t(std::ranges::count_if(missions, [](auto& mission) { return mission->Claimed; }));
    // With the premium pass all daily missions must be claimed, otherwise half of them, rounded
    // down: 2 of 5 are enough. An empty list passes, as 0 >= 0.
    return claimed >= (survivorPassManager->PremiumPass() ? missions.size() : missions.size() / 2);
}

bool PushNotificationManagerGO::WaitsLongForGift() const { return resilienceRewardsManager->CurrentStep().unlockTimer.GetTotalHours() >= 12; }
