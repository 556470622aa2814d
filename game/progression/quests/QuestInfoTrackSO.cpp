/*
 * Adds up the game time spent on the current quest and saves it along the way, so that a restart
 * goes on from the last saved value. The quest manager's start and completion events come in here,
 * user properties are updated, and then this class's own events go out to whoever reports.
 * Completion only copies the time; the count is set back when the next quest starts.
 */
#include "game/progression/quests/QuestInfoTrackSO.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/time/Time.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/analytics/KV_AnalyticsManager.h"
#include "game/economy/rewards/Worth.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"

REGISTER(QuestInfoTrackSO);

static constexpr const char *durationKey = "SAVE_DURATION_QUEST", *lastDurationKey = "SAVE_LAST_DURATION_QUEST", *firstTimeKey = "SAVE_FIRST_TIME_OPEN";

/// Raises OnStartNewQuest for a new player's first quest, since no other quest ends before it.
void QuestInfoTrackSO::Init() {
    auto& stored = Preferences::Hidden();
    duration = stored.GetFloat(durationKey);
    QuestManager::Instance()->OnStartNewQuest.Register(this, &QuestInfoTrackSO::StartNewQuest);
    QuestManager::Instance()->OnCompleteQuest.Register(this, &QuestInfoTrackSO::CompleteQuest);
    if (!stored.GetBool(firstTimeKey, true)) return;
    // Cleared before the event goes out, so that a later Init returns above.
    stored.SetBool(firstTimeKey, false);
    OnStartNewQuest.Raise();
}

void QuestInfoTrackSO::KeepDuration() {
    // The next periodic save is then a full interval away, also when a new quest or the manager's
    // end caused this one.
    contSave.Restart();
    Preferences::Hidden().SetFloat(durationKey, duration);
}

void QuestInfoTrackSO::UpdateTrack() {
    duration += Time::Delta();
    if (contSave.IsDue(Time::Delta())) KeepDuration();
}

void QuestInfoTrackSO::CompleteQuest() {
    Preferences::Hidden().SetFloat(lastDurationKey, duration);
    KV_AnalyticsManager::UpdateUserProperties();
    OnCompleteQuest.Raise();
}

void QuestInfoTrackSO::StartNewQuest() {
    // The zero is saved at once: otherwise a restart within the interval would charge the old
    // quest's time to the new one.
    duration = 0;
    KeepDuration();
    KV_AnalyticsManager::UpdateUserProperties();
    OnStartNewQuest.Raise();
}

void QuestInfoTrackSO::OnDestroyManager() {
    OnStartNewQuest.Reset();
    OnCompleteQuest.Reset();
    KeepDuration();
}

/// The names of the quest types in reports. Earlier reports have them, so they stay.
static std::string CodeOf(QuestType type) {
    // The enum's value is the index, so the order must follow the enum's: value 3 gives "l_level".
    // A value past the end gives "#Error".
    constexpr std::array codes{"u_upgrade", "a_ally", "k_kill", "l_level", "o_open", "#Error", "d_dps", "s_spend", "t_tap", "c_challenge", "h_hero", "w_weapon",
                               "cl_camp level", "e_expeditions", "b_building", "r_recruit", "oc_crates", "p_perks"};
    return std::size_t(type) < codes.size() ? codes[std::size_t(type)] : "#Error";
}

ReportValues QuestInfoTrackSO::DescribeQuest(bool isCompleted) const {
    const QuestData& quest = *QuestManager::CurrentQuestData();
    bool isLevel = quest.QuestType == QuestType::Level;
    ReportValues values{{{"quest_number", QuestManager::CurrentQuest()}, {"quest_type", CodeOf(quest.QuestType)}, {"is_level_related", isLevel ? 1 : 0}}};
    // The reward is still the right one when OnCompleteQuest is raised, because the manager moves
    // its index on only at collection.
    if (isCompleted) {
        const Reward& reward = QuestManager::Instance()->configuration->RewardOf(quest);
        values["reward_name"] = EarnResourceInfoTrackSO::GetNameReward(reward);
        values["reward_amount"] = Worth::Today(reward);
        // In milliseconds: 12.5 seconds become 12500.
        values["duration_complete"] = std::int64_t(double(duration) * 1000);
    }
    if (isLevel) values["level_related"] = Saturate<int>(quest.RequirementValue);
    return values;
}
