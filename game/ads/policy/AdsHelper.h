// The game's rules for ads: who sees which, when an interstitial may come, and what they have earned. Who has paid for "no ads"
// sees neither banner nor interstitial; videos that he asks for stay. The ad layer below it is AdLifecycleManager.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/ads/core/AdsPart.h"
#include "game/ads/types.h"

class AdsHelper : public AdsPart<AdsHelper> {
public:
    enum ADS_LEVEL { NORMAL, LITE, ELITE };  // everything; no banner; neither banner nor interstitials
    enum IMPRESSION_TYPE { IMP_BANNER, IMP_INTERSTITIAL, IMP_REWARDED };

    Ref<SharedVoidEvent> REQUEST_NOAds, REQUEST_NOAds_banner;  // the store has sold them
    Ref<SharedStringEvent> REQUEST_SHOW_Interstitial, REQUEST_SHOW_RewardedVideo;  // with the placement
    Ref<SharedBoolEvent> Change_bannerVisibility;
    Ref<SharedBool> debugInterstitialPaused, debugRVOff, challengeMode, backingFromChallengeMode;
    Needed<SharedInt> Level, ADS_first_level;
    Needed<SharedFloat> ADS_interstitial_Timer;  // seconds between two interstitials
    // Between two levels the banner may be seen; on the way to the next one an interstitial may come.
    Needed<SharedInt> bannerFromLevel;
    // The wall of offers may take the place of some videos that multiply an award: so many of a hundred.
    Ref<SharedBool> KV_OW_RewardPlacementEnable;
    Ref<SharedInt> KV_OW_rewardedPlacement_Frequency;
    std::vector<Ref<SharedVoidEvent>> levelEnds, levelBegins;
    Ref<SharedVoidEvent> nextLevel;

    ADS_LEVEL UserAdsLevel() const { return userAdsLevel; }
    bool IS_NO_ADS() const { return userAdsLevel == ELITE; }
    bool CanUseBanner() const { return userAdsLevel == NORMAL; }
    float LTV() const;  // US dollars
    static void TakeCounters(int interstitials, int videos, float earned);  // of an older version
    int INTERSTITIALS_COUNT() const;
    int REWARDED_VIDEO_COUNT() const;

    void InitilizeSDK();  // once the player's consent is settled; before that it does nothing
    void RequestNOAds();
    void RequestNOAdsBanner();
    void OnBecomeVIP();   // a subscription without ads: asked for anew at each start
    void OnChangeBannerVisibility(bool visible);  // somebody needs its room, or no longer
    void RequestShowInterstitial(const std::string& placement);
    void RequestShowRewardedVideo(const std::string& placement);
    bool CanShowInterstitial(std::string& reason) const;

    // The ad layer calls these.
    void StartInterstitialCoolDown();
    void PauseGame(bool isAdShowing);
    void UpdateImpressionData(float revenue, IMPRESSION_TYPE);

    FIELDS(AdsHelper, Component, REQUEST_NOAds, REQUEST_NOAds_banner, REQUEST_SHOW_Interstitial, REQUEST_SHOW_RewardedVideo, Change_bannerVisibility,
           debugInterstitialPaused, debugRVOff, challengeMode, backingFromChallengeMode, Level, ADS_first_level, ADS_interstitial_Timer, bannerFromLevel,
           KV_OW_RewardPlacementEnable, KV_OW_rewardedPlacement_Frequency, levelEnds, levelBegins, nextLevel)
    OPERATIONS(AdsHelper, InitilizeSDK, RequestNOAds, RequestNOAdsBanner, OnBecomeVIP, OnChangeBannerVisibility)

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
    bool OpenOWRewardPlacement(const std::string& placement) const;
    float Interval_interstitial_show() const;
    Routine CountDown(float seconds);

    ADS_LEVEL userAdsLevel = NORMAL;
    bool canShowInterstitial = true, isAnAdShowing = false, askedToInit = false;
    bool bannerVisible = true, isBetweenLevels = false;
    Routines::Id interstitialCooldown{};
};
