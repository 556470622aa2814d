// Rewarded videos: one at a time, and how often. Whoever offers one asks a CouponOrVideo, which alone requests them here.
//
// The callback runs once or never; a video that was closed, failed or never came ends by itself, and the player is told. The
// callback outlives popups: keep what it needs in Refs, and pay from a manager. There may be one request at a time; so many
// videos in a row are followed by a pause for all of them (the cooldown), and a thing may have a limit a day of its own, after
// which it recharges. What all of that is set to: content/ads/rewards.json.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"
#include "game/ads/core/AdsPart.h"
#include "game/ads/rewards/RewardConfiguration.h"
#include "game/core/events/KV_ObserverEvent.h"
#include <set>

class AudioMixer;
class KV_SaveGroup;

class RewardManager : public AdsPart<RewardManager> {
public:
    // ---- to ask for one
    /// Whether it would be granted now. Buttons that rest after each video of their own ask with the cooldown.
    static bool CanRequest(RewardRequest, bool cooldown = false);
    static void RequestReward(RewardRequest, std::function<void()> onReward);
    static bool IsWatching();                      // a video was asked for, and hasn't ended yet
    static bool CanUseCoupons();                   // the player is far enough for videos, and for coupons in their place
    static bool CheckCanUseRV(int purchases);      // of a stat that was bought so often

    // ---- why it can't be asked for
    static bool InCooldownEffect(RewardRequest);   // only because too many were watched in a row
    static bool InGlobalCooldown();
    static void CooldownWarn();                    // tells the player how long that lasts
    static bool IsRecharging(RewardRequest);       // today's are used up
    static TimeSpan TimeToRecharge(RewardRequest);

    // ---- uses left
    static int GetMaxRV(RewardRequest);            // a day; -1: no limit
    static int GetUsedRVs(RewardRequest);

    // ---- when to draw a button again: one frame after the award at the earliest, and only once the video is gone
    static void Watch(const Handler<>&);           // for a button that offers a video: whether it can may have changed
    template <class T, class Does> static void AddCallbackRV(RewardRequest, T* receiver, Does);
    template <class T, class Does> static void RemoveCallbackRV(RewardRequest, T* receiver, Does);
    KV_ObserverEvent<> OnStartGlobalCooldown, OnStopGlobalCooldown, OnEndIndividualCooldown, OnRecharged;
    KV_ObserverEvent<> OnRequestOver;              // watched or not: another can be asked for
    KV_ObserverEvent<std::string> OnWatchAnyADS;   // the placement

    Usual<RewardConfiguration> configurationCommom{"VideoLimits"};
    Ref<RewardConfiguration> configurationPartner;
    Usual<SharedVariable<UserType>> userType;
    Usual<SharedString> partnerAds;  // "PARTNER": partners have limits of their own
    Usual<KV_SaveGroup> rewardsVideoSave{"VideoSave"};
    Usual<AudioMixer> gameMixer;
    KV_SharedIntReference levelStartRV;
    KV_SharedIntReference levelToShowRewardUpgrades, minPurchasesToShowUpgradesReward;
    Usual<SharedString> RVBudget;  // "5,300": after five videos none for 300 seconds
    Usual<SharedFloat> RVRest, RVCooldown;  // seconds
    Usual<SharedVoidEvent> warnOfVideoCooldown;
    TextWith<1> cooldownWarnText;
    float timeWarnCooldown = 1.5f;

    int LevelStartRV() const { return levelStartRV.GetValue(); }
    void StopGlobalCooldown();

    FIELDS(RewardManager, Component, configurationCommom, configurationPartner, userType, partnerAds, rewardsVideoSave, gameMixer,
           levelStartRV, levelToShowRewardUpgrades, minPurchasesToShowUpgradesReward, RVBudget, RVRest, RVCooldown,
           warnOfVideoCooldown, cooldownWarnText, timeWarnCooldown)
    OPERATIONS(RewardManager, StopGlobalCooldown)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnAfterFrame() override;
    void OnDestroy() override;
    int GetOrder() const override { return -50; }

private:
    // RewardManager.cpp: the one request
    bool CanStart() const;
    void Request(RewardRequest, std::function<void()> onReward);
    void Grant(const std::string& placement);
    void Cancel(const std::string& placement);
    void SetMuted(bool);
    void Tell();
    KV_ObserverEvent<>& Watched(RewardRequest);

    // RewardManager_Limits.cpp: how often
    const RewardConfiguration& Configuration() const;
    void ReadBudget();
    void LoadLimits();
    void Save();
    void RefreshGlobalState();
    bool CanRequestReward(RewardRequest) const;    // as to its own limit
    void Count(const std::string& placement, RewardRequest);
    void AddRewardCounter(RewardRequest);
    void StartIndividualCooldown(const std::string& placement, double seconds);
    void CheckRecharges();
    void OnLevelStart();

    std::string requestedKey;                      // empty: nothing is asked for
    RewardRequest requestedKeyEnum{};
    std::function<void()> callbackRequestReward;
    bool grantingReward = false;

    int amountRV = 5, amountRVCount = 0;           // in a row: allowed, and watched
    float globalCooldownTimer = 0;
    Interval contRVsCooldown = Interval::FromNowOn(5);
    KV_Dictionary<RewardRequest, RewardRecharge> useds;
    std::map<std::string, Tween> timeRequestsRV;   // the placements that rest
    KV_Dictionary<std::string, std::int64_t> individualCooldownEnds;  // the same, in ticks

    std::map<std::string, KV_ObserverEvent<>> callbackWatchReward;
    std::set<std::string> pendingVisuals;
    bool notifyGlobalCooldown = false, notifyOver = false;
    std::int64_t visualFrame = 0;
};

template <class T, class Does>
void RewardManager::AddCallbackRV(RewardRequest request, T* receiver, Does does) {
    if (auto gate = Instance()) gate->Watched(request).Register(receiver, does);
}
template <class T, class Does>
void RewardManager::RemoveCallbackRV(RewardRequest request, T* receiver, Does does) {
    if (HasInstance()) Instance()->Watched(request).Unregister(receiver, does);
}
