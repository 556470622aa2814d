#include "game/ads/policy/AdsHelper.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Consent.h"
#include "engine/system/Guarded.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/core/AdIds.h"
#include "game/ads/core/AdLifecycleManager.h"
#include "game/ads/core/NativePresentationCoordinator.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/ads/consent/KV_ConsentGate.h"
#include "game/core/library/Utility.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(AdsHelper);

static constexpr auto noAdsKey = "KV_NOADS_ON", noBannerKey = "KV_NOADS_BANNER", interstitialsKey = "KV_counter_Interstital",
                      videosKey = "KV_counter_RVs", missingKey = "KV_counter_MissingAds", earnedKey = "KV_counter_LTV";

/// Takes over what an old version has saved about the player; its counters only once.
void AdsHelper::TakeOldKeys() {
    if (Preferences::Hidden().GetBool("NoADSPurchased")) Preferences::Hidden().SetBool(noAdsKey, true);
    auto& plain = Preferences::Plain();
    if (plain.Has("preAdsVersionChecked")) return;
    TakeCounters({Saturate<int>(plain.GetFloat("counter_inter")), Saturate<int>(plain.GetFloat("counter_rv")), 0, plain.GetFloat("counter_ltv")});
    plain.SetInt("preAdsVersionChecked", 1);
}

void AdsHelper::SetData() {
    TakeOldKeys();
    auto& kept = Preferences::Hidden();
    userAdsLevel = IsVIPNoADS() || kept.GetBool(noAdsKey) ? ELITE : kept.Has(noBannerKey) ? LITE : NORMAL;
    Statics<AdSettings>().adsInterval = Saturate<int>(Interval_interstitial_show());
    Log::Info("[AdsHelper] SetData -> [is no ads -> {}] [ltv = {}] [count interstitials = {}] [count rewarded = {}] [missing_ADS_Count -> {}]",
              Utility::WordFor(IS_NO_ADS()), LTV(), INTERSTITIALS_COUNT(), REWARDED_VIDEO_COUNT(), MISSING_ADS_COUNT());
}

void AdsHelper::OnCreate() {
    SetData();
    TheAds().requestNoAds->Register(this, &AdsHelper::RequestNOAds);
    TheAds().requestNoBanner->Register(this, &AdsHelper::RequestNOAdsBanner);
    requestInterstitial->Register(this, &AdsHelper::RequestShowInterstitial);
    TheAds().requestVideo->Register(this, &AdsHelper::RequestShowRewardedVideo);
    TheAds().changeBannerVisibility->Register(this, &AdsHelper::OnChangeBannerVisibility);
    auto& run = TheRun();
    run.onLevelLose->Register(this, [this] { SetBetweenLevels(true); });  // not after a victory, which is celebrated
    for (auto& begin : {run.requestNextLevel, run.requestRestartLevel, run.beforeLoadingLevel}) begin->Register(this, [this] { SetBetweenLevels(false); });
    TheBattle().onMinigame->onChange.Register(this, [this](bool) { SetBetweenLevels(false); });  // a minigame may begin after a defeat
    run.requestNextLevel->Register(this, [this] { RequestShowInterstitial("level_end"); });
}

void AdsHelper::OnFirstFrame() {
    TheStore().subscribed->onChange.Register(this, &AdsHelper::AskSubscription);
    AskSubscription();
    AdLifecycleManager::Instance()->Initialization_Completed.Register(this, &AdsHelper::LoadFirstAds);
    SettleConsent();
}

void AdsHelper::OnDisable() {
    if (isAnAdShowing) PauseGame(false);
}

// ---- consent and the first ads

Task<> AdsHelper::SettleConsent() {
    try {
        if (Statics<ConsentService>().GetStatus() == ConsentStatus::Unknown) co_await Statics<ConsentService>().UpdateInformation();
    } catch (const ServiceFailure& failure) {
        Log::Info("[AdsHelper] nothing is known of the player's consent: {}", failure.what());
    }
    InitilizeSDK();
}

void AdsHelper::InitilizeSDK() {
    if (!KV_ConsentGate::CanRequestAds()) return Log::Info("[AdsHelper] ads remain disabled until consent allows ad requests");
    if (std::exchange(askedToInit, true)) return Log::Info("WARNING -> AdsHandler: already asked to Init AdLifeManager");
    Statics<AdSettings>().adsInterval = Saturate<int>(Interval_interstitial_show());
    AdLifecycleManager::Instance()->Init(KV_ConsentGate::TCFuser());
}

void AdsHelper::LoadFirstAds() {
    auto ads = AdLifecycleManager::Instance();
    ads->LoadRewardedAd();
    if (userAdsLevel == ELITE) return;
    ads->LoadInterstitialAd();
    if (userAdsLevel == NORMAL) ads->LoadBannerAd();
    StartInterstitialCoolDown();
}

// ---- what the player has paid for

float AdsHelper::Interval_interstitial_show() const { return secondsBetweenInterstitials->GetValue() * (userAdsLevel == NORMAL ? 1.f : 1.7f); }

void AdsHelper::ChangeLevel(ADS_LEVEL to) {
    userAdsLevel = to;
    Statics<AdSettings>().adsInterval = Saturate<int>(Interval_interstitial_show());
    auto ads = AdLifecycleManager::Instance();
    if (!ads) return;
    ads->DestroyBannerAd();
    if (to == ELITE) ads->DestroyInterstitialAd();
}

void AdsHelper::RequestNOAds() {
    Preferences::Hidden().SetBool(noAdsKey, true);
    ChangeLevel(ELITE);
}
bool AdsHelper::IsVIPNoADS() const { return IsVipRewardActive(VIPRewardType::NoADS); }
void AdsHelper::AskSubscription() {
    if (IsVIPNoADS()) OnBecomeVIP();
}
void AdsHelper::OnBecomeVIP() { ChangeLevel(ELITE); }

void AdsHelper::RequestNOAdsBanner() {
    if (Preferences::Hidden().Has(noBannerKey)) return;
    Preferences::Hidden().SetBool(noBannerKey, true);
    if (userAdsLevel != NORMAL) return;
    ChangeLevel(LITE);
    StartInterstitialCoolDown();
}

// ---- the banner

void AdsHelper::OnChangeBannerVisibility(bool visible) {
    bannerVisible = visible;
    UpdateBanner();
}
void AdsHelper::SetBetweenLevels(bool to) {
    isBetweenLevels = to;
    UpdateBanner();
}
void AdsHelper::UpdateBanner() {
    auto ads = AdLifecycleManager::Instance();
    if (!ads) return;
    if (bannerVisible && isBetweenLevels && TheRun().Level() >= bannerFromLevel->GetValue()) ads->ShowBannerAd();
    else ads->HideBannerAd();
}

// ---- interstitials

bool AdsHelper::CanShowInterstitial(std::string& reason) const {
    auto coordinator = NativePresentationCoordinator::Instance();
    const std::pair<bool, const char*> obstacles[] = {
        {IsVIPNoADS(), "vip no ads user"},
        {userAdsLevel == ELITE, "no ads user"},
        {TheAds().interstitialsPaused->GetValue() || TheAds().videosOff->GetValue(), "debug interstitial paused"},
        {WhereIsHe() == Place::Challenge, "challenge mode"},
        {TheRun().Level() < interstitialsFromLevel->GetValue(), "level"},
        {!canShowInterstitial, "waiting for timer to elapse!!!"},
        {isAnAdShowing, "an ad Is showing"},
        {!coordinator || !coordinator->CanOpen(), "native presentation busy or app not in foreground"}};
    auto found = std::ranges::find(obstacles, true, &std::pair<bool, const char*>::first);
    reason = found == std::end(obstacles) ? "" : found->second;
    return reason.empty();
}

void AdsHelper::RequestShowInterstitial(const std::string& placement) {
    std::string reason;
    if (CanShowInterstitial(reason)) AdLifecycleManager::Instance()->ShowInterstitialAd(placement);
    else Log::Info("WARNING -> unable to show interstitial when it was request:cause -> {}", reason);
}

void AdsHelper::StartInterstitialCoolDown() {
    canShowInterstitial = false;
    StopRoutine(interstitialCooldown);
    if (userAdsLevel != ELITE) interstitialCooldown = StartRoutine(CountDown(float(Statics<AdSettings>().adsInterval)));
}
Routine AdsHelper::CountDown(float seconds) {
    Log::Info("AdsHandler:start cooldown to show interstitial -> cooldown over???False");
    co_await RealSeconds{double(seconds)};
    canShowInterstitial = true;
    Log::Info("AdsHandler:finished cooldown to show interstitial -> cooldown over???True");
}

// ---- videos

static InPlaceOfVideo::Take takeInPlaceOfVideo = nullptr;
InPlaceOfVideo::InPlaceOfVideo(Take take) { takeInPlaceOfVideo = take; }

/// The requester always hears of an end, also when showing the video fails.
void AdsHelper::RequestShowRewardedVideo(const std::string& placement) {
    auto ads = AdLifecycleManager::Instance();
    if (!ads) return;
    if (!ads->IsInitialized()) {
        Log::Info("WARNING -> AdsHandler: can't RequestShowRewardedVideo() ... ADS not init!!!");
        SettleConsent();  // the consent service may answer now, if it didn't at the start
        return ads->RejectRewardRequest(placement);
    }
    bool isAsked = Guarded("[AdsHelper] the video of " + placement, [&] {
        if (!takeInPlaceOfVideo || !takeInPlaceOfVideo(placement)) ads->ShowRewardAd(placement);
    });
    if (!isAsked) ads->RejectRewardRequest(placement);
}

// ---- called by the ad layer

void AdsHelper::PauseGame(bool isShowing) {
    isAnAdShowing = isShowing;
    PauseManager::PauseGame(GetObject(), isShowing);
}

float AdsHelper::LTV() const { return Preferences::Hidden().GetFloat(earnedKey); }
int AdsHelper::INTERSTITIALS_COUNT() const { return Preferences::Hidden().GetInt(interstitialsKey); }
int AdsHelper::REWARDED_VIDEO_COUNT() const { return Preferences::Hidden().GetInt(videosKey); }
int AdsHelper::MISSING_ADS_COUNT() const { return Preferences::Hidden().GetInt(missingKey); }

void AdsHelper::TakeCounters(const MigratedData& old) {
    auto& kept = Preferences::Hidden();
    kept.SetInt(interstitialsKey, kept.GetInt(interstitialsKey) + old.Migrated_Count_Interstitials);
    kept.SetInt(videosKey, kept.GetInt(videosKey) + old.Migrated_Count_RewardedVideos);
    kept.SetInt(missingKey, kept.GetInt(missingKey) + old.Migrated_Count_AdsMiss);
    kept.SetFloat(earnedKey, kept.GetFloat(earnedKey) + old.Migrated_Count_LTV);
}

void AdsHelper::UpdateImpressionData(float revenue, IMPRESSION_TYPE type) {
    auto& kept = Preferences::Hidden();
    kept.SetFloat(earnedKey, LTV() + revenue);
    if (type == IMP_REWARDED) kept.SetInt(videosKey, REWARDED_VIDEO_COUNT() + 1);
    if (type == IMP_INTERSTITIAL) kept.SetInt(interstitialsKey, INTERSTITIALS_COUNT() + 1);
    Log::Info("[AdsHelper] UpdateImpressionData -> [is no ads -> {}] [user type = {}] [ltv = {}] [count interstitials = {}] [count rewarded = {}] "
              "[missing_ADS_Count -> {}]",
              Utility::WordFor(IS_NO_ADS()), EnumName(userAdsLevel), LTV(), INTERSTITIALS_COUNT(), REWARDED_VIDEO_COUNT(), MISSING_ADS_COUNT());
}
