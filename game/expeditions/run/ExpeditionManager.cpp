#include "game/expeditions/run/ExpeditionManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/time/Tween.h"
#include "game/allies/data/AllyData.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/camp/model/WorkersManager.h"
#include "game/core/time/Period.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/expeditions/data/ExpeditionVariable.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"
#include "game/save/KV_SaveGroup.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(ExpeditionManager);

void ExpeditionManager::FindMistakes(Mistakes& mistakes) const {
    for (auto& [rank, journeys] : expeditions.entries)
        if (journeys && journeys->Rank != rank)
            mistakes.Add(fmt::format("expeditions/{}", EnumName(rank)), fmt::format("\"@{}\" has the Rank {}", journeys->name, EnumName(journeys->Rank)));
}

static constexpr float secondsToRead = 3;

void ExpeditionManager::OnCreate() {
    History.Load(expeditionSave);
    for (int slot = 0; slot < slots; ++slot) if (IsSaved(slot)) LoadSlot(slot);
    TellWhoIsAway();
    loaded = true;
    OnLoad.Raise();
}

/// Tells the WorkersManager which heroes and allies are on expeditions. Its own save may lack some, if an older version of the
/// game didn't know their expedition.
void ExpeditionManager::TellWhoIsAway() const {
    std::vector<int> allies, leaders;
    for (auto& expedition : activeExpeditions) {
        allies.insert(allies.end(), expedition->IndexAllies.begin(), expedition->IndexAllies.end());
        leaders.push_back(expedition->Leader);
    }
    auto& manager = *WorkersManager::Instance();
    manager.KeepAway(allies, leaders);
    for (auto& expedition : activeExpeditions) {
        for (auto& worker : expedition->GetWorkers()) {
            if (manager.GetWorkerSave(worker->IndexAlly)) continue;
            worker->SetUsing({worker->IndexAlly, true, false, std::string(EnumName(expedition->Place))});
            manager.StartUseWorker(worker);
        }
        if (auto leader = expedition->HeroData()) manager.StartUseLeader(leader, expedition->Place);
    }
}

void ExpeditionManager::OnFirstFrame() {
    OfferNewOnes();
    KV_AlertManager::OnAsk().Register(this, &ExpeditionManager::CallPlayer);
}

bool ExpeditionManager::InExpeditionTutorial() const { return expeditionSave->Get("InTutorial", true); }

/// Ends the tutorial of expeditions once its lesson is completed. The first day of offers begins now, so that a restart doesn't
/// replace the ones that the player has just seen.
void ExpeditionManager::CheckTutorial() {
    if (!InExpeditionTutorial() || !tutorialSave->Get("SUBTUTORIAL_SAVE_COMPLETED_Expeditions", false)) return;
    if (!GetDay().HasBegun()) GetDay().Begin();
    expeditionSave->Set("InTutorial", false);
}

Saved<Expedition> ExpeditionManager::GetExpedition(int slot) const {
    auto found = std::ranges::find(activeExpeditions, slot, [](auto& expedition) { return expedition->Index; });
    return found == activeExpeditions.end() ? nullptr : *found;
}

bool ExpeditionManager::ThisWorkerInExpedition(const Worker& worker) const {
    return std::ranges::any_of(activeExpeditions, [&](auto& expedition) { return Contains(expedition->IndexAllies, worker.IndexAlly); });
}

void ExpeditionManager::OnFrame() {
    if (!contUpdate.IsDue()) return;
    for (std::size_t i = 0; i < activeExpeditions.size(); ++i)  // an expedition that ends may be replaced
        Saved<Expedition>(activeExpeditions[i])->UpdateExpedition();
    CheckTutorial();
    CheckIdle();
}

/// Reminds the player if he could send off an expedition and has had none away for an hour.
void ExpeditionManager::CheckIdle() {
    Period wait(*expeditionSave, "IdleSince", TimeSpan::FromHours(1));
    bool isIdle = IsIdle();
    if (!isIdle) {
        if (wait.HasBegun()) expeditionSave->DeleteKey("IdleSince");
        return;
    }
    bool isLong = wait.HasBegun() && wait.IsOver();
    if (isLong) LevelBreak::Ask(Occasion::News, Moment::Break, {this, &ExpeditionManager::SayIdle});
    if (wait.IsOver()) wait.Begin();
}

void ExpeditionManager::SayIdle() {
    if (IsIdle()) UIWarnings::ShowWarn(idleLocalized.Get(), secondsToRead);
}

/// Whether no expedition is away, though one could be.
bool ExpeditionManager::IsIdle() const {
    auto isOut = [](auto& expedition) { return expedition->State() != ExpeditionState::Available; };
    auto isWaiting = [this](auto& expedition) { return IsWaiting(*expedition); };
    return std::ranges::none_of(activeExpeditions, isOut) && std::ranges::any_of(activeExpeditions, isWaiting);
}

bool ExpeditionManager::IsWaiting(const Expedition& expedition) const {
    return !TheExpeditions().mapTab->IsLocked() && expedition.State() == ExpeditionState::Available && expedition.CanBeStaffed();
}

/// Schedules a notification for when the first expedition is back.
void ExpeditionManager::OnPause(bool isPaused) {
    std::optional<TimeSpan> first;
    for (auto& expedition : activeExpeditions)
        if (expedition->State() == ExpeditionState::InProgress) first = std::min(first.value_or(expedition->RemainingTime()), expedition->RemainingTime());
    if (isPaused && first) PushNotificationExtensions::LeaveNotice(expeditionIsBack, *first);
}

// ---- events of the expeditions

/// Listens to a new or loaded expedition, before any screen does: when screens hear of an event, the manager has done its part.
void ExpeditionManager::TakeIn(const Saved<Expedition>& expedition) {
    expedition->onCompleteExpedition.Register(this, &ExpeditionManager::OnComplete);
    expedition->onStartExpedition.Register(this, &ExpeditionManager::OnStart);
    expedition->onReduceTime.Register(this, [this](const Saved<Expedition>& reduced) { onReduceTimeExpedition.Raise(reduced); });
    expedition->onCollectExpedition.Register(this, &ExpeditionManager::OnCollect);
}

void ExpeditionManager::OnStart(const Saved<Expedition>& expedition) {
    onStartExpedition.Raise(expedition);
    RaiseIfSet(onStartAnyExpedition);
}

/// Tells the player, unless the team came back a while ago, when the game wasn't running: then he sees it on the map.
void ExpeditionManager::OnComplete(const Saved<Expedition>& expedition) {
    constexpr double justNow = -5;  // seconds
    KV_AudioHelper::Play(SFX_CompleteExpedition);
    if (expedition->RemainingTime().TotalSeconds() > justNow)
        UIWarnings::ShowWarn(fmt::format("{}: {}", GameBoxHelper::GetName(expedition->Place), backLocalized.Get()), secondsToRead);
    onCompleteExpedition.Raise(expedition);
}

void ExpeditionManager::OnCollect(const Saved<Expedition>& expedition, const Expedition::Found& resources, float supplies) {
    History.Record(*expedition, resources, supplies);
    onCollectExpedition.Raise(expedition);
    Replace(expedition);
}

void ExpeditionManager::OpenWindow(int slot) {
    constexpr float secondsToTheMap = 0.8f;
    auto open = [this, slot] {
        auto expedition = GetExpedition(slot);
        if (expedition && TheExpeditions().mapTab->IsOpen()) TheExpeditions().openUIExpedition->Raise(expedition);
    };
    if (TheExpeditions().mapTab->IsOpen()) return open();
    TheExpeditions().mapTab->RequestOpen();
    After(this, secondsToTheMap, Clock::Real, [this, open] { LevelBreak::Ask(Occasion::Help, Moment::OverThis, {this, open}); });
}

void ExpeditionManager::CollectLocationReward(ExpeditionPlace place, Vector3 position) {
    if (!History.HasGift(place)) return;
    constexpr int drops = 5;
    History.TakeGift(place);
    expedidionPlaceReward.CollectReward(drops, position);
    GameBoxHelper::SendInfoEarn(expedidionPlaceReward, "expedition", "", "reward");
    onCollectRewardPlace.Raise(place);
}

void ExpeditionManager::CallPlayer(const Mark& mark) {
    mark("Camp/Map/Idle", IsIdle());
    for (auto* path : {"Camp/Map/Diaries", "Camp/Camp/Diaries"}) mark(path, History.HasAnyGift());
    for (int slot = 0; slot < slots; ++slot) {
        auto expedition = GetExpedition(slot);
        mark(fmt::format("Camp/Map/Back/{}", slot), expedition && expedition->Completed && !expedition->Collected);
    }
}
