/*
 * Runs one rewarded video at a time and tells the buttons about it afterwards. Request stores the
 * placement and the callback, then raises an event; the answer with the same placement ends the
 * request in Grant or Cancel. These two only note that there is news, and OnFrame passes it on
 * through Tell in a later frame, once the coordinator lets something open. A filled requestedKey
 * marks the running request, and the sounds stay muted as long as it is set.
 */
#include "game/ads/rewards/RewardManager.h"
#include "engine/audio/AudioMixer.h"
#include "engine/system/Guarded.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/core/NativePresentationCoordinator.h"
#include "game/ads/rewards/RewardHelper.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(RewardManager);

// ---- questions

bool RewardManager::CanRequest(RewardRequest request, bool cooldown) {
    auto gate = Instance();
    if (!gate) return false;
    // Clears a full count whose pause is over. Otherwise the comparison with amountRV below would
    // still refuse.
    gate->RefreshGlobalState();
    if (!gate->CanStart() || !gate->CanRequestReward(request) || gate->amountRVCount >= gate->amountRV) return false;
    return !cooldown || !gate->timeRequestsRV.contains(std::string(RewardHelper::GetRVPlacement(request)));
}

void RewardManager::RequestReward(RewardRequest request, std::function<void()> onReward) {
    // Asks without `cooldown`, so a purpose that rests isn't refused here; whoever minds the rest
    // has to check it before. On refusal the callback is destroyed without a call.
    if (CanRequest(request)) Instance()->Request(request, std::move(onReward));
}

bool RewardManager::IsWatching() {
    auto gate = HasInstance() ? Instance() : nullptr;
    return gate && !gate->requestedKey.empty();
}

bool RewardManager::CanUseCoupons() {
    auto gate = Instance();
    return !gate || TheRun().Level() >= gate->LevelStartRV();
}

bool RewardManager::CheckCanUseRV(int purchases) {
    auto gate = Instance();
    // The level may equal its minimum, but the purchases must exceed theirs: with a minimum of 3
    // the fourth purchase is the first to count.
    return gate && TheRun().Level() >= gate->levelToShowRewardUpgrades.GetValue() &&
           purchases > gate->minPurchasesToShowUpgradesReward.GetValue();
}

// ---- the running request

void RewardManager::OnCreate() {
    // Has to come before LoadLimits, which compares the saved count with amountRV and caps the
    // saved pause at RVCooldown. ReadBudget sets both.
    ReadBudget();
    LoadLimits();
    TheAds().videoWatched->Register(this, &RewardManager::Grant);
    TheAds().videoFailed->Register(this, &RewardManager::Cancel);
}

void RewardManager::OnFirstFrame() {
    warnOfVideoCooldown->Register(this, [] { CooldownWarn(); });
    if (CanUseCoupons()) return;
    TheAds().interstitialsPaused->SetValue(true);
    TheRun().onLevelStart->Register(this, &RewardManager::OnLevelStart);
}

void RewardManager::OnDestroy() {
    // A request that is still running has muted the mixer, and no Grant or Cancel of this object
    // will follow to undo it.
    if (!requestedKey.empty()) SetMuted(false);
}

bool RewardManager::CanStart() const {
    // Grant empties requestedKey before it runs the award, so grantingReward is what stops an
    // award from requesting the next video.
    return !grantingReward && requestedKey.empty() && TheRun().Level() >= LevelStartRV();
}

void RewardManager::Request(RewardRequest request, std::function<void()> onReward) {
    std::string placement(RewardHelper::GetRVPlacement(request));
    if (placement.empty()) return;  // no event could tell its end
    // All three fields are set before an event is raised: Grant and Cancel drop an answer whose
    // placement isn't in requestedKey, even one that comes at once.
    requestedKey = placement;
    requestedKeyEnum = request;
    callbackRequestReward = std::move(onReward);
    if (TheAds().videosOff->GetValue()) return TheAds().videoWatched->Raise(placement);
    SetMuted(true);
    TheAds().requestVideo->Raise(placement);
}

/// Guards each step, so that a failure in a feature's award doesn't keep the video from being counted and saved.
void RewardManager::Grant(const std::string& placement) {
    // Drops a second answer to the same request, and one for another placement.
    if (grantingReward || requestedKey.empty() || placement != requestedKey) return;
    // Key and callback are taken out first, so the request is over before foreign code runs and
    // the callback can't run twice.
    std::string key = std::exchange(requestedKey, {});
    auto onReward = std::exchange(callbackRequestReward, nullptr);
    grantingReward = true;
    SetMuted(false);
    Guarded("[Rewarded] counting " + key, [&] { Count(key, requestedKeyEnum); });
    Guarded("[Rewarded] the award of " + key, [&] { if (onReward) onReward(); });
    OnWatchAnyADS.Raise(key);
    Guarded("[Rewarded] saving " + key, [&] { Save(); });
    grantingReward = false;
    pendingVisuals.insert(key);
    notifyOver = true;
    visualFrame = Time::Frame();
}

void RewardManager::Cancel(const std::string& placement) {
    // A cancelled video isn't counted and starts no rest. Dropping the callback also ends
    // CouponOrVideo::IsWatching for its offer.
    if (grantingReward || requestedKey.empty() || placement != requestedKey) return;
    requestedKey.clear();
    callbackRequestReward = nullptr;
    SetMuted(false);
    notifyOver = true;
    visualFrame = Time::Frame();
}

void RewardManager::SetMuted(bool isMuted) {
    if (!gameMixer) return;
    // Unmuting sets full volume, not the volume from before.
    for (auto* sounds : {"SFX", "Background"}) GameBoxHelper::SetVolume(*gameMixer, sounds, isMuted ? 0 : 1);
}

// ---- telling the buttons

void RewardManager::Watch(const Handler<>& changed) {
    auto gate = Instance();
    if (!gate) return;
    for (auto* event : {&gate->OnStartGlobalCooldown, &gate->OnStopGlobalCooldown, &gate->OnEndIndividualCooldown, &gate->OnRecharged, &gate->OnRequestOver})
        event->Register(changed);
}

KV_ObserverEvent<>& RewardManager::Watched(RewardRequest request) {
    // Creates the event at the first registration. References into a std::map stay valid when
    // others are added.
    return callbackWatchReward[std::string(RewardHelper::GetRVPlacement(request))];
}

void RewardManager::Tell() {
    // Each note is cleared before its event is raised, so news that a handler causes is kept for
    // the next Tell. The pause may have run out while the news waited; then its start is no longer
    // told.
    if (std::exchange(notifyGlobalCooldown, false) && globalCooldownTimer > 0) OnStartGlobalCooldown.Raise();
    for (auto& placement : std::exchange(pendingVisuals, {}))
        if (auto known = callbackWatchReward.find(placement); known != callbackWatchReward.end()) known->second.Raise();
    if (std::exchange(notifyOver, false)) OnRequestOver.Raise();
}

void RewardManager::OnFrame() {
    // The timer is reduced within the condition, so the end is seen once: 0.01 left and a frame of
    // 0.02 give -0.01, which is set to 0.
    if (globalCooldownTimer > 0 && (globalCooldownTimer -= Time::UnscaledDelta()) <= 0) {
        globalCooldownTimer = 0;
        StopGlobalCooldown();
    }
    if (contRVsCooldown.IsDue()) CheckRecharges();
    bool isThereNews = notifyGlobalCooldown || notifyOver || !pendingVisuals.empty();
    auto coordinator = NativePresentationCoordinator::Instance();
    // News noted in frame 100 is told in frame 101 at the earliest. Until the coordinator agrees,
    // the notes stay and are tried again in each frame.
    if (isThereNews && !grantingReward && Time::Frame() > visualFrame && coordinator && coordinator->CanOpen()) Tell();
}

/// Mutes the sounds in each frame of a video: an Isolated sound, which had silenced them, too, may end meanwhile and turn them on.
void RewardManager::OnAfterFrame() { if (!requestedKey.empty()) SetMuted(true); }
