#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "engine/system/Random.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/missions/KV_MissionProgress.h"
#include "game/save/KV_SaveGroup.h"
#include "game/sidegames/slots/EventDays.h"
#include "game/sidegames/slots/SM_Reward.h"
#include "game/sidegames/slots/SlotMachineAnalytics.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(SlotMachineManagerSO);

static constexpr int mostDrops = 5;
static const TimeSpan renewTime = TimeSpan::FromMinutes(8 * 60);  // after midnight UTC

void SlotMachineManagerSO::OnEnable() {
    loaded = false;
    boughtTokenBag->Register(this, [this] { Buy(10); });
    boughtTokenSack->Register(this, [this] { Buy(40); });
    boughtTokenBigBox->Register(this, [this] { Buy(250); });
}

void SlotMachineManagerSO::OnDisable() {
    UnloadMissions();
    OnChange.Reset();
    OnSpin.Reset();
}

void SlotMachineManagerSO::Load() {
    if (std::exchange(loaded, true)) return;
    tokens = save->Get("Tokens", 0);
    bought = save->Get("BoughtTokens", 0);
    eventId = save->Get("EventID", -1);
    renewedYmd = save->Get("LastDailyRenewYmd", 0);
    renewedEarly = save->Get("RenewedEarly", false);
    pityCount = save->Get("PityCount", 0);
    rvUsed = save->Get("RVUsed", 0);
    pending = save->Get("PendingReward", "");
    isJackpot = save->Get("PendingJackpot", false);
    LoadMissions();
    KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) {
        mark(buttonAlert, eventId != -1, eventId);
        mark("Main/SlotMachineButton/ButtonMissions", CountDone());
    });
    if (auto* won = PendingReward()) {
        UIPopupReward::ShowOwed(won->GetReward(isJackpot), "slots.Title"_text);
        Collect({});
    }
}

void SlotMachineManagerSO::Save() {
    save->Set("Tokens", tokens, false);
    save->Set("BoughtTokens", bought, false);
    save->Set("EventID", eventId, false);
    save->Set("LastDailyRenewYmd", renewedYmd, false);
    save->Set("RenewedEarly", renewedEarly, false);
    save->Set("LastGrantYMD", eventId == -1 ? 0 : renewedYmd, false);  // the free token comes with the new day
    save->Set("PityCount", pityCount, false);
    save->Set("RVUsed", rvUsed, false);
    save->Set("PendingReward", pending, false);
    save->Set("PendingJackpot", isJackpot, false);
    save->Set("Missions", progresses);
    OnChange.Raise();
}

// ---- the event and its days

bool SlotMachineManagerSO::IsActiveNow() const {
    return opens.IsOpen() && slotMachineActive->GetValue() && EventDays::IsActive(activeDays, InternetTimeHelper::TimeNow());
}

int SlotMachineManagerSO::GetCurrentEventDayIndex() const {
    DateTime now = InternetTimeHelper::TimeNow();
    return int((now - EventDays::GetStart(activeDays, now)).TotalDays()) + 1;
}

DateTime SlotMachineManagerSO::GetEventEndDateTime() const { return EventDays::GetEnd(activeDays, InternetTimeHelper::TimeNow()); }
TimeSpan SlotMachineManagerSO::GetRemainingEventTime() const { return IsActiveNow() ? GetEventEndDateTime() - InternetTimeHelper::TimeNow() : TimeSpan{}; }

TimeSpan SlotMachineManagerSO::GetTimeUntilDailyRenew() const {
    DateTime now = InternetTimeHelper::TimeNow();
    bool hasBegun = renewedYmd == EventDays::ToYmd(now);  // then the next day of the event may be next week
    TimeSpan afterMidnight = renewedEarly ? TimeSpan{} : renewTime;
    return std::max(TimeSpan{}, afterMidnight + (hasBegun ? EventDays::GetTimeUntilNext(activeDays, now) : EventDays::GetDate(now) - now));
}

/// Whether an eight o'clock has passed since the last renewal, if that was on an earlier day. So a player who only plays before eight
/// gets each day's token, too.
bool SlotMachineManagerSO::HasEightPassed(DateTime now) const { return renewedEarly || EventDays::ToYmd(now - renewTime) > renewedYmd; }

void SlotMachineManagerSO::Refresh() {
    if (!opens.IsOpen()) return;
    Load();
    DateTime now = InternetTimeHelper::TimeNow();
    if (!IsActiveNow()) return EndEvent();
    int id = EventDays::ToYmd(EventDays::GetStart(activeDays, now)), today = EventDays::ToYmd(now);
    if (id != eventId) return BeginEvent(id);
    if (today > renewedYmd && HasEightPassed(now)) return BeginDay();
    if (progresses.empty()) {
        NewMissions();
        Save();
    }
}

/// Starts an event with the bought tokens that are left. All others expired with the previous event.
void SlotMachineManagerSO::BeginEvent(int id) {
    eventId = id;
    tokens = bought;
    BeginDay();
}

void SlotMachineManagerSO::BeginDay() {
    DateTime now = InternetTimeHelper::TimeNow();
    renewedYmd = EventDays::ToYmd(now);
    renewedEarly = now < EventDays::GetDate(now) + renewTime;
    NewMissions();
    GrantToken(1, "free");
}

void SlotMachineManagerSO::EndEvent() {
    if (eventId == -1) return;
    eventId = -1;
    tokens = bought;
    UnloadMissions();
    Save();
}

// ---- tokens

void SlotMachineManagerSO::GrantToken(int amount, const std::string& source) {
    tokens += amount;
    Save();
    SlotMachineAnalytics::OnEarnTokenDetail(source, amount);
}

void SlotMachineManagerSO::Buy(int amount) {
    Load();
    bought += amount;
    tokens += amount;
    Save();
}

/// Such a token counts as bought: if the fair leaves before the player uses it, or during the video, it is kept for the next one.
void SlotMachineManagerSO::ReceiveTokenByRV(bool byCoupon) {
    Refresh();
    ++bought;
    ++rvUsed;
    GrantToken(1, byCoupon ? "coupon" : "rv");
}

// ---- spins

std::vector<SM_Reward*> SlotMachineManagerSO::GetEligibleRewards() const {
    std::vector<SM_Reward*> eligible;
    for (auto& reward : rewards) if (reward && !reward->IsLocked() && reward->IsWhole()) eligible.push_back(reward.Get());
    return eligible;
}

const SM_Reward* SlotMachineManagerSO::PendingReward() const {
    auto found = std::ranges::find_if(rewards, [this](auto& reward) { return reward && reward->name == pending; });
    return found == rewards.end() ? nullptr : found->Get();
}

bool SlotMachineManagerSO::TrySpin() {
    auto eligible = GetEligibleRewards();
    if (tokens <= 0 || PendingReward() || eligible.empty()) return false;
    bool isPity = pityCount >= pity;
    isJackpot = isPity || Utility::Chance(jackpotChance);
    pityCount = isJackpot ? 0 : pityCount + 1;
    pending = Random::Pick(eligible)->name;
    bought = std::min(bought, --tokens);
    Save();
    Statics<DesignEvents>().Design(fmt::format("slot_machine:spin:{}", isJackpot ? "jackpot" : "two_thirds"), TheRun().Level());
    SlotMachineAnalytics::OnSpin(*this, isPity);
    OnSpin.Raise();
    return true;
}

void SlotMachineManagerSO::Collect(Vector3 position) {
    const SM_Reward* won = PendingReward();
    if (!won) return;
    pending.clear();
    Save();
    const Reward& reward = won->GetReward(isJackpot);
    reward.CollectReward(position != Vector3{} ? std::min(mostDrops, reward.Count()) : 0, position);
    GameBoxHelper::SendInfoEarn(reward, "popup_slot_machine", isJackpot ? "jackpot" : "two_thirds", "reward");
}
