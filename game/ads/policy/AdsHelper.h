// The game's rules for ads: who sees which, when an interstitial may come, and how much ads have earned. A player who has paid for "no
// ads" sees neither banner nor interstitials, but can still ask for rewarded videos. AdLifecycleManager loads and shows the ads.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/ads/core/AdsPart.h"
#include "game/ads/types.h"

/// Registers a function that may show something else in place of a rewarded video, and returns whether it does. The video's award isn't
/// given then: the function ends the request by AdLifecycleManager::RejectRewardRequest.
///   static const InPlaceOfVideo wall([](const std::string& placement) {...});
struct InPlaceOfVideo {
    using Take = bool (*)(const std::string& placement);
    explicit InPlaceOfVideo(Take);
};

/// The counters of an older version.
struct MigratedData {
    int Migrated_Count_Interstitials = 0, Migrated_Count_RewardedVideos = 0, Migrated_Count_AdsMiss = 0;
    float Migrated_Count_LTV = 0;
};

class AdsHelper : public AdsPart<AdsHelper> {
public:
    enum ADS_LEVEL { NORMAL, LITE, ELITE };  // all ads; no banner, and interstitials less often; neither of them
    enum IMPRESSION_TYPE { IMP_BANNER, IMP_INTERSTITIAL, IMP_REWARDED };

    Usual<SharedStringEvent> requestInterstitial;  // with the placement
    Usual<SharedInt> interstitialsFromLevel;
    Usual<SharedFloat> secondsBetweenInterstitials;
    Usual<SharedInt> bannerFromLevel;  // from then on it may be seen between two levels

    ADS_LEVEL UserAdsLevel() const { return userAdsLevel; }
    bool IS_NO_ADS() const { return userAdsLevel == ELITE; }
    bool CanUseBanner() const { return userAdsLevel == NORMAL; }
    float LTV() const;  // US dollars
    static void TakeCounters(const MigratedData&);
    int INTERSTITIALS_COUNT() const;
    int REWARDED_VIDEO_COUNT() const;
    int MISSING_ADS_COUNT() const;  // only older versions counted those

    bool IsVIPNoADS() const;  // by subscription

    void SetData();        // loads what is saved about the player
    void InitilizeSDK();   // once the player's consent is settled; before that it does nothing
    void RequestNOAds();
    void RequestNOAdsBanner();
    void OnBecomeVIP();   // a subscription without ads: not saved, but checked at each start
    void OnChangeBannerVisibility(bool visible);  // false while a screen needs the banner's room
    void ShowBannerOnLoad() { OnChangeBannerVisibility(bannerVisible); }
    void RequestShowInterstitial(const std::string& placement);
    void RequestShowRewardedVideo(const std::string& placement);
    bool CanShowInterstitial(std::string& reason) const;

    // The ad layer calls these.
    void StartInterstitialCoolDown();
    void PauseGame(bool isAdShowing);
    void UpdateImpressionData(float revenue, IMPRESSION_TYPE);

    FIELDS(AdsHelper, Component, requestInterstitial, interstitialsFromLevel, secondsBetweenInterstitials, bannerFromLevel)
    OPERATIONS(AdsHelper, SetData, InitilizeSDK, RequestNOAds, RequestNOAdsBanner, OnBecomeVIP, OnChangeBannerVisibility, ShowBannerOnLoad)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnDisable() override;
    int GetOrder() const override { return -70; }

private:
    static void TakeOldKeys();
    void AskSubscription();
    Task<> SettleConsent();
    void LoadFirstAds();
    void SetBetweenLevels(bool);
    void UpdateBanner();
    void ChangeLevel(ADS_LEVEL);
    float Interval_interstitial_show() const;
    Routine CountDown(float seconds);

    ADS_LEVEL userAdsLevel = NORMAL;
    bool canShowInterstitial = true, isAnAdShowing = false, askedToInit = false;
    bool bannerVisible = true, isBetweenLevels = false;
    Routines::Id interstitialCooldown{};
};
NAMES(AdsHelper::ADS_LEVEL, NORMAL, LITE, ELITE)
