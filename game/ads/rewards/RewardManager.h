// Requests rewarded videos, one at a time, and limits how many can be watched. To offer one, use a CouponOrVideo, which alone calls
// RequestReward.
//
// The callback runs once or never. A video that was closed early, failed or never came ends by itself, and the player is told. The
// callback may outlive popups: keep what it needs in Refs, and let a manager give the award. After a number of videos in a row there is
// a pause for all of them (the global cooldown). A purpose may also have a daily limit of its own, after which it recharges. All these
// numbers are set in content/ads/rewards.json.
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
    // ---- requesting a video
    /// Whether a video can be requested now. With `cooldown`, the answer is also no while this purpose rests after its last video.
    static bool CanRequest(RewardRequest, bool cooldown = false);
    static void RequestReward(RewardRequest, std::function<void()> onReward);
    static bool IsWatching();                      // a video was asked for, and hasn't ended yet
    static bool CanUseCoupons();                   // the player is far enough for videos, and for coupons in their place
    static bool CheckCanUseRV(int purchases);      // for the upgrade of a stat that was bought so often

    // ---- why none can be requested
    static bool InCooldownEffect(RewardRequest);   // the global cooldown is all that prevents it
    static bool InGlobalCooldown();
    static void CooldownWarn();                    // tells the player how long that lasts
    static bool IsRecharging(RewardRequest);       // its daily limit is used up
    static TimeSpan TimeToRecharge(RewardRequest);

    // ---- the daily limit of a purpose
    static int GetMaxRV(RewardRequest);            // a day; -1: no limit
    static int GetUsedRVs(RewardRequest);

    // ---- when a button has to be drawn again: these are called once the video is gone, at least one frame after its award
    static void Watch(const Handler<>&);           // called when videos may have become available, or unavailable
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
    Usual<SharedFloat> RVRest, RVCooldown;  // seconds that a purpose rests after its video; length of the global cooldown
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
    bool CanRequestReward(RewardRequest) const;    // as to its own daily limit
    void Count(const std::string& placement, RewardRequest);
    void AddRewardCounter(RewardRequest);
    void StartIndividualCooldown(const std::string& placement, double seconds);
    void CheckRecharges();
    void OnLevelStart();

    std::string requestedKey;                      // placement of the running request; empty if there is none
    RewardRequest requestedKeyEnum{};
    std::function<void()> callbackRequestReward;
    bool grantingReward = false;

    int amountRV = 5, amountRVCount = 0;           // in a row: allowed, and watched
    float globalCooldownTimer = 0;
    Interval contRVsCooldown = Interval::FromNowOn(5);
    KV_Dictionary<RewardRequest, RewardRecharge> useds;
    std::map<std::string, Tween> timeRequestsRV;   // placements that rest after their last video
    KV_Dictionary<std::string, std::int64_t> individualCooldownEnds;  // when their rest ends, in ticks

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
