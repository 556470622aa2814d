// Tracks for analytics which ads the player saw, tapped and watched to their end.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/services/Ads.h"
#include "game/core/events/KV_ObserverEvent.h"

// Pairs three moments in an ad's life with a record and a KV_ObserverEvent that carries it. The
// private handlers take the ad as an AdRecordRef; OnPaid gets the placement beside it, and
// OnFullScreenAdOver the format, the time and the ending.
class AdsTrackSO : public ConfigAsset {
public:
    struct KV_AdImpressionInfo {
        std::string ad_format, ad_platform, ad_network, ad_unit_id, placement;
        // Starts at 1, so a record filled without it still counts as shown.
        int is_show = 1;
        double value = 0;  // US dollars
        FIELDS(KV_AdImpressionInfo, NoBase, ad_format, ad_platform, ad_network, ad_unit_id, placement, is_show, value)
    };
    struct KV_AdClickedInfo {
        std::string ad_format, ad_platform, ad_network, ad_unit_id, placement;
        FIELDS(KV_AdClickedInfo, NoBase, ad_format, ad_platform, ad_network, ad_unit_id, placement)
    };
    struct KV_AdCompletedInfo {
        std::string ad_format, ad_platform, ad_network, ad_unit_id;
        // The same unit as the milliseconds of OnFullScreenAdOver, so the number needs no
        // conversion.
        int ad_duration = 0;  // milliseconds
        std::string end_type, placement;
        FIELDS(KV_AdCompletedInfo, NoBase, ad_format, ad_platform, ad_network, ad_unit_id, ad_duration, end_type, placement)
    };

    KV_ObserverEvent<KV_AdImpressionInfo> OnAdImpression;
    KV_ObserverEvent<KV_AdClickedInfo> OnAdClicked;
    KV_ObserverEvent<KV_AdCompletedInfo> OnAdCompleted;

    void Init();  // once the AdLifecycleManager is there

    FIELDS(AdsTrackSO, ConfigAsset)

private:
    void OnPaid(const AdRecordRef&, const std::string& placement);
    void OnClicked(const AdRecordRef&);
    // Takes the duration and the ending, which the completed record has and the other two lack.
    void OnFullScreenAdOver(const std::string& format, int milliseconds, const std::string& ending, const AdRecordRef&);
};
