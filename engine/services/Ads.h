// The mediation of ads: loads them ahead, shows them, and reports what became of them. The stand-in's ad is a poster that the player can
// close before its end. Its requests "ads.load", "ads.show" and "ads.watch" can be late, silent or refused (Services::Script).
// "ads.watch" follows after the poster; if it is refused, the ad counts as closed before its end.
#pragma once
#include "engine/object/Math.h"
#include "engine/services/Service.h"
#include "engine/shared/Event.h"
#include "engine/text/Texts.h"
#include "engine/ui/look/Words.h"

class Template;

/// One ad that was shown or loaded. All events of one showing have the same record.
struct AdRecord {
    std::string unit, placement, network = "Ashwalk", format;
    double revenue = 0;  // US dollars
};
using AdRecordRef = std::shared_ptr<const AdRecord>;

struct AdCallbacks {
    Event<std::string, AdRecordRef> Loaded, Displayed, Hidden, Clicked, RevenuePaid;  // first the ad unit
    Event<std::string, AdRecordRef> RewardReceived;  // before Hidden
    Event<std::string, std::string> LoadFailed;      // the ad unit, and why
    Event<std::string, std::string, AdRecordRef> DisplayFailed;
};

enum class AdBannerPosition { TopCenter, BottomCenter };

struct AdPoster {
    IconWord icon;
    LocalizedString title, text;
    AssetWord<Template> figure;        // the template that stands in the picture
    SurfaceWord ground = "emberStep";  // behind it
    FIELDS(AdPoster, NoBase, icon, title, text, figure, ground)
};

class AdPosters : public ConfigAsset {
public:
    std::vector<AdPoster> posters;  // shown in turn
    float watchSeconds = 5;
    double revenue = 0.01;
    FIELDS(AdPosters, ConfigAsset, posters, watchSeconds, revenue)
};

class AdMediation {
public:
    AdCallbacks Rewarded, Interstitial, Banner;
    Event<> OnInitialized;

    void SetUserId(std::string) {}
    void SetHasUserConsent(bool) {}
    Task<> Initialize();
    bool IsInitialized() const { return isInitialized; }

    Task<> LoadRewarded(std::string unit) { return Load(Rewarded, std::move(unit), "REWARDED"); }
    Task<> LoadInterstitial(std::string unit) { return Load(Interstitial, std::move(unit), "INTER"); }
    bool IsReady(const std::string& unit) const { return ready.contains(unit); }
    Task<> ShowRewarded(std::string unit, std::string placement) { return Show(Rewarded, std::move(unit), std::move(placement)); }
    Task<> ShowInterstitial(std::string unit, std::string placement) { return Show(Interstitial, std::move(unit), std::move(placement)); }
    bool IsOnScreen() const { return isOnScreen; }      // an ad covers the game now
    void Click();                                       // the player has touched the visible ad
    Task<bool> WatchPoster(float seconds);              // true if the player has seen it to its end
    void Withdraw() { withdrawnShows = begunShows; }    // cancels ads that aren't on the screen yet

    void CreateBanner(const std::string& unit, AdBannerPosition);
    void SetBannerBackground(const std::string& unit, Color);
    Task<> LoadBanner(std::string unit);
    void ShowBanner(const std::string& unit);
    void HideBanner(const std::string& unit);
    void StartBannerRefresh(const std::string&) {}
    void StopBannerRefresh(const std::string&) {}
    void DestroyBanner(const std::string& unit);

    struct BannerOnScreen {  // for BannerView
        std::string unit;
        AdBannerPosition position;
        Color background;
        bool isVisible;
        AdPoster poster;
        AdRecordRef record = nullptr;  // once it is loaded
        bool isPaid = false;
    };
    const std::vector<BannerOnScreen>& GetBanners() const { return banners; }

private:
    Task<> Load(AdCallbacks&, std::string unit, std::string format);
    Task<> Show(AdCallbacks&, std::string unit, std::string placement);
    Task<bool> Watch();
    AdPoster TakePoster();
    BannerOnScreen* FindBanner(const std::string& unit);
    void PayBanner(const std::string& unit);

    bool isInitialized = false, isOnScreen = false;
    int begunShows = 0, withdrawnShows = 0;
    AdRecordRef shown;  // the ad that covers the game
    std::size_t shownPosters = 0;
    std::set<std::string> disliked;  // closed before their end: not shown again if the player allows suited ads
    std::map<std::string, std::string> ready;  // units with an ad, and its format
    std::vector<BannerOnScreen> banners;
};
