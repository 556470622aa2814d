// Loads ads ahead of time and shows them: the banner, interstitials and rewarded videos. Whatever the mediation reports about an ad, it
// has exactly one ending: "done", "quit" (closed early), "failed_display" or "cancelled". A video that isn't ready, or isn't seen after
// a few seconds, ends, too: its requester is told, the player sees a message, and the game goes on. AdsHelper decides when ads are shown.
#pragma once
#include "engine/services/Ads.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/ads/core/AdLoadScheduler.h"
#include "game/ads/core/AdsPart.h"
#include "game/ads/core/NativePresentationGate.h"

class AdLifecycleManager : public AdsPart<AdLifecycleManager> {
public:
    using Format = AdLoadScheduler::Format;
    AdLifecycleManager();

    Event<> Initialization_Completed, InterstitialClosed, AdLoaded, FirstBannerLoaded;
    CallList<std::string> RewardUser, RewardSkipped, RewardedVideoFailedToDisplay;  // each with the placement
    CallList<std::string> RewardedVideoNotReady, InterstitialNotReady;
    CallList<std::string> FullScreenAdStart;                                        // "video_rewarded" or "interstitial"
    Event<std::string, int, std::string, AdRecordRef> FullScreenAdOver;             // the format as above, milliseconds, the ending, the ad
    Event<AdRecordRef, std::string> AdPaid;                                         // the ad and its placement

    LocalizedString noVideoText, closedEarlyText;
    float patienceSeconds = 4;                      // how long the player waits for an ad at most
    Color bannerBackgroundColor{0, 0, 0, 1};

    void Init(bool TCFFRegion);                     // starts the mediation once
    bool IsInitialized() const { return isInitialized; }
    static bool IsInterstitialReady() { return IsReady(Format::Interstitial); }
    static bool IsRewardedVideoReady() { return IsReady(Format::Rewarded); }
    int PendingLoadCount() const { return scheduler.PendingCount(); }
    int AdDurationInMilliseconds() const;
    std::string GameplayPlacement(const AdRecordRef&) const;  // for which a recent ad was shown

    void LoadRewardedAd() { QueueLoad(Format::Rewarded, AdLoadScheduler::Priority::Preload, "preload"); }
    void LoadInterstitialAd(bool forImmediateUse = false);
    void ShowRewardAd(const std::string& placement);
    void ShowInterstitialAd(const std::string& placement);
    void RejectRewardRequest(const std::string& placement);   // reports a failure, unless this video is being shown
    void DestroyInterstitialAd() { Disable(Format::Interstitial); }
    void DestroyRewardedAd() { Disable(Format::Rewarded); }

    // The banner. It is seen while the game wants it and nothing covers the game.
    void LoadBannerAd();
    void RefreshBannerAd();
    void ShowBannerAd();
    void HideBannerAd();
    void DestroyBannerAd();                         // for the rest of this run
    bool IsBannerShown() const { return bannerShown; }
    Event<> OnBannerShown;                          // or hidden

    FIELDS(AdLifecycleManager, Component, RewardUser, RewardSkipped, RewardedVideoFailedToDisplay, RewardedVideoNotReady,
           InterstitialNotReady, FullScreenAdStart, noVideoText, closedEarlyText, patienceSeconds, bannerBackgroundColor)
    OPERATIONS(AdLifecycleManager, ShowBannerAd, HideBannerAd)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;
    int GetOrder() const override { return -80; }

private:
    struct AdPresentation {
        Format format;
        NativePresentationGate::TicketRef Ticket;  // its id is the placement that the mediation knows
        std::string Placement;
        bool Displayed = false, RewardReceived = false, Hidden = false;
    };

    // AdLifecycleManager_Loads.cpp
    static AdCallbacks& CallbacksOf(Format);
    static bool IsReady(Format);
    void QueueLoad(Format, AdLoadScheduler::Priority, std::string reason);
    void Reload(Format, double delay);
    void PumpLoads();
    void Load(const AdLoadScheduler::Start&);
    bool CompleteLoad(Format, const std::string& unit, bool success);
    void Disable(Format);
    void TraceLoads(std::string_view action) const;
    void ListenToLoads(Format);
    void Pay(Format, const AdRecordRef&);

    // AdLifecycleManager.cpp
    bool CanShow(Format) const;
    bool Begin(Format, const std::string& placement);
    void ListenToShows(Format);
    bool Matches(const AdRecordRef&) const;
    void Hide(const AdRecordRef&);
    void Finish(std::string ending, const AdRecordRef&);
    void TellEnding(const AdPresentation&, const std::string& ending);
    void Fail(const std::string& placement, const LocalizedString& why);
    void WatchPatience();
    void GiveUp();

    // AdLifecycleManager_Banner.cpp
    void ListenToBanner();
    void LoadBanner();
    void TellBanner(std::string_view operation, void (AdMediation::*)(const std::string& unit));
    void UpdateBannerAvailability();
    static bool IsBannerAllowed();

    AdLoadScheduler scheduler;
    bool isInitialized = false, initializationRequested = false;
    std::optional<AdPresentation> shown;
    std::string waitingPlacement;          // a player waits for this video to be loaded
    double timeAtAdStart = 0, unseenSeconds = 0;
    bool isSignShown = false;
    Tween rewardGrace;
    std::deque<std::pair<std::string, std::string>> recentPlacements;  // ticket ids and placements

    bool bannerCreated = false, bannerWanted = false, bannerReady = false, bannerShown = false;
    int bannerOperations = 0;
    AdRecordRef lastBannerLoaded, lastBannerPaid;
};
