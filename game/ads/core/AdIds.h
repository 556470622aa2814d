// What AdLifecycleManager and AdsHelper share: the ids of the ad units in the mediation's account, and a few settings.
#pragma once
#include <string>

struct AdIds {
    static constexpr const char* BannerAdUnitId = "4be0c71a93d5f826";
    static constexpr const char* InterstitialAdUnitId = "91f7d2350ca86b4e";
    static constexpr const char* RewardedVideoAdUnitId = "c35a08e6b1f4972d";
    static std::string GetBannerAdUnitId() { return BannerAdUnitId; }
    static std::string GetInterstitialAdUnitId() { return InterstitialAdUnitId; }
    static std::string GetRewardedVideoAdUnitId() { return RewardedVideoAdUnitId; }
};

/// Statics<AdSettings>().
struct AdSettings {
    int adsInterval = 120;                 // seconds between two interstitials; AdsHelper sets it
    int adsLevel = 15;                     // first level with ads; unused, since AdsHelper has its own
    std::string bannerPosition = "bottom"; // or "top"
};
