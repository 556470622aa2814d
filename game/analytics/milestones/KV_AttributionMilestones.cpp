/*
 * Listens to progress in the game and turns chosen steps of it into named events for the
 * attribution service. OnFirstFrame registers all handlers; most send at once through Send, with
 * attributes that are read at that moment. IsTold thins out events that count levels, difficulties
 * or quests. Quest events alone go through a queue, which SendNext empties one by one with a pause
 * between them.
 */
#include "game/analytics/milestones/KV_AttributionMilestones.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Log.h"
#include "engine/time/Tween.h"
#include "game/ads/policy/AdsHelper.h"
#include "game/camp/CampBoard.h"
#include "game/core/time/KV_CumulativePlaytime.h"
#include "game/camp/model/CampLevel.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/training/OnTraningData.h"
#include "game/level/BattleBoard.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/missions/KV_MissionProgress.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/progression/quests/QuestManager.h"
#include "game/services/ServicesBoard.h"
#include "game/tutorial/TutorialBoard.h"

REGISTER(KV_AttributionMilestones);

static constexpr float secondsBetweenEvents = 0.3f;
static constexpr int lastFirstTutorial = 6;  // after it the player is on his own

using Attributes = Attribution::Attributes;
static void Send(const std::string& event, const Attributes& attributes = {}) { Statics<Attribution>().Send(event, attributes); }

static std::string LevelText() { return std::to_string(TheRun().Level()); }
static std::string PlaytimeText() { return fmt::format("{}", KV_CumulativePlaytime::GetCumulativeTime()); }

static Attributes DescribePlayer() {
    return {{{"std_attr_level", LevelText()}, {"quest", std::to_string(QuestManager::CurrentQuest())}, {"playtime", PlaytimeText()}}};
}

static Attributes DescribeValue(bool withQuest) {
    Attributes player{{{"std_attr_level", LevelText()}}};
    if (withQuest) player["quest"] = std::to_string(QuestManager::CurrentQuest());
    // Without the helper these three attributes are missing from the event, rather than sent as 0.
    if (auto ads = AdsHelper::Instance()) {
        player["interstitial_views"] = std::to_string(ads->INTERSTITIALS_COUNT());
        player["rewarded_views"] = std::to_string(ads->REWARDED_VIDEO_COUNT());
        player["ltv"] = fmt::format("{}", ads->LTV());
    }
    player["time"] = PlaytimeText();
    return player;
}

/// Reports a new hero. Two of them are known to the service as purchases, for which they were made.
static void TellHero(const std::string& name) {
    if (name == "rohn" || name == "ziad") Send("kv_iap_" + name);
    else Send("ashwalk_claim_" + name, DescribePlayer());
}

static constexpr int forEver = std::numeric_limits<int>::max();

/// Whether a value is reported, by steps of {until, every}: such as each tenth at first, and fewer later.
static bool IsTold(int value, std::initializer_list<std::pair<int, int>> steps) {
    // The first step that reaches the value decides alone, so steps must be listed by rising
    // limit. With {50, 10} and {forEver, 25}, 40 is told, 60 is not and 75 is. A value above the
    // last limit is never told.
    for (auto [until, every] : steps) if (value <= until) return value % every == 0;
    return false;
}

void KV_AttributionMilestones::OnFirstFrame() {
    TheRun().onLevelWin->Register(this, &KV_AttributionMilestones::LevelComplete);
    TheTutorial().onFinishTutorial->Register(this, &KV_AttributionMilestones::FinishATutorial);
    onTrained->Register(this, &KV_AttributionMilestones::FinishTraining);
    QuestManager::OnCollectQuest().Register(this, &KV_AttributionMilestones::QuestClaimed);
    TheServices().offersRevenueReceived->Register(this, &KV_AttributionMilestones::OW_Revenue);
    ChallengeManager::OnWinChallenge().Register(this, &KV_AttributionMilestones::WinChallenge);
    TheCamp().campLevel->OnLevelUp.Register(this, [](int level) {
        if (IsTold(level, {{50, 10}, {forEver, 25}})) Send("ashwalk_camp_tier_" + std::to_string(level));
    });
    // Levels 10, 20, 30 and 40 are told; there is no step for higher ones.
    survivorPassManager->OnLevelUpgrade.Register(this, [this] {
        if (IsTold(survivorPassManager->Level(), {{40, 10}})) Send("ashwalk_pass_lvl_" + std::to_string(survivorPassManager->Level()));
    });
    // Only heroes that are locked at this moment get a handler, so those the player already has
    // are not reported again at each start. The name is worked out now and kept in the handler.
    for (auto& hero : TheHero().heroes->View())
        if (hero->Locked()) hero->Register(this, [name = Utility::ToSnakeCase(hero->NameTrack)] { TellHero(name); });
    // The handler runs after any claim but sends only when the whole set is claimed, which is
    // normally at the last one.
    for (auto [missions, event] : {std::pair(dailyMissions.Get(), "kv_daily_missions_done"), std::pair(weeklyMissions.Get(), "kv_weekly_missions_done")})
        missions->OnAnyMissionClaimed.Register(this, [=, set = missions] { if (set->AllClaimed()) Send(event, DescribePlayer()); });
}

void KV_AttributionMilestones::LevelComplete() { Send("std_level_achieved", DescribeValue(false)); }

void KV_AttributionMilestones::FinishATutorial(int index) {
    auto& stored = Preferences::Plain();
    // The mark is stored in the preferences, so finishing the same tutorial again, even after a
    // restart, sends nothing.
    if (index != lastFirstTutorial || stored.GetInt("SentTutorialEvent") == 1) return;
    stored.SetInt("SentTutorialEvent", 1);
    Send("kv_ftue_complete");
}

void KV_AttributionMilestones::FinishTraining(const OnTraningData& trained) {
    const HeroTreeData& tree = *trained.Hero->TrainingTree->Data;
    std::string event = "ashwalk_training_" + Utility::ToSnakeCase(trained.Hero->NameTrack);
    auto* node = tree.Infos.Find(trained.SkillID);
    auto record = tree.Purchases.Find(trained.SkillID);
    if (!node || !record) return;
    int finished = tree.AmountNodesFinished();
    // The first condition ties the event to a training that brought its node to the required
    // number. Without it, a partial training of another node while the count stands at 10 would
    // send "_10" again.
    if (record->AmountPurchased >= node->NodeTree.TrainingsRequired && finished % 5 == 0) Send(fmt::format("{}_{}", event, finished));
    // This may come on top of the event above: with 20 nodes, the last one sends both "_20" and
    // "_complete".
    if (finished == int(tree.Infos.entries.size())) Send(event + "_complete");
}

/// Reports a won challenge, if it was of the highest difficulty that was open.
void KV_AttributionMilestones::WinChallenge() {
    auto challenge = TheBattle().currentChallenge->GetValue();
    int difficulty = challenge->ChallengeDifficulty();
    // If 20 was the highest open difficulty, winning 20 is reported, 10 is not because it is below
    // that, and neither is 21 where it can be played, as it is no multiple of 10.
    if (difficulty < challenge->MaxChallengeDifficultyBeforePlay() || !IsTold(difficulty, {{50, 10}, {forEver, 25}})) return;
    // Indexed by the challenge's type, so the order must match that enum, and a new type needs a
    // name here.
    constexpr std::array names{"boss", "bank", "camp"};
    Send(fmt::format("ashwalk_challenge_{}_{}", names[std::size_t(challenge->Type)], difficulty));
}

void KV_AttributionMilestones::OW_Revenue() {
    double dollars = TheServices().offersRevenue->GetValue();
    Log::Info("KV_OW: REWARD TO KESTROV = {}", dollars);
    // The amount has been read by now; clearing it both here and in the stored preferences keeps
    // the next report from counting it twice.
    TheServices().offersRevenue->SetValue(0);
    Preferences::Hidden().SetDouble("kv_ow_rewardValue", 0);
    Statics<Attribution>().SendRevenue("kv_ow_revenue", "USD", dollars);
    TheServices().offersRevenueReported->Raise(dollars);
}

// ---- quests, which may come in a bundle

void KV_AttributionMilestones::QuestClaimed() {
    int quest = QuestManager::CurrentQuest();
    Attributes player = DescribeValue(true);
    // Told are 10, 20 and so on to 100, then 125, 150 up to 200, 250 up to 500, and 600 up to
    // 1000. The general event below is queued for each claim, whatever the number.
    if (IsTold(quest, {{100, 10}, {200, 25}, {500, 50}, {1000, 100}})) EnqueueQuestEvent("kv_quest_" + std::to_string(quest), player);
    EnqueueQuestEvent("std_achievement_unlocked", player);
}

void KV_AttributionMilestones::EnqueueQuestEvent(std::string event, const Attributes& attributes) {
    waiting.emplace_back(std::move(event), attributes);
    // A timer is started only for an event that finds the queue empty; later ones are reached by
    // the chain in SendNext. The first delay is 0 and later ones 0.3, so four events queued
    // together at the start go at about 0, 0.3, 0.6 and 0.9 seconds.
    if (waiting.size() == 1) After(this, std::exchange(secondsToWait, secondsBetweenEvents), Clock::Real, [this] { SendNext(); });
}

void KV_AttributionMilestones::SendNext() {
    Send(waiting.front().first, waiting.front().second);
    waiting.pop_front();
    // If the queue is empty the chain ends here. The next event then starts a new one with the
    // full pause, so it can't follow the last too closely.
    if (!waiting.empty()) After(this, secondsBetweenEvents, Clock::Real, [this] { SendNext(); });
}
