// TheAds(): how everybody asks for a video, hears of it, and makes room for the banner.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class AdsBoard : public ConfigAsset {
public:
    Usual<SharedStringEvent> requestVideo, videoWatched, videoFailed;  // with the place that asked
    Usual<SharedVoidEvent> videoSpared;   // he had for coupons, or for nothing, what else costs a video
    Usual<SharedBool> fullScreenAdActive;
    Usual<SharedBoolEvent> changeBannerVisibility;
    Usual<SharedVoidEvent> requestNoAds, requestNoBanner;  // the player has bought it
    Usual<SharedBool> offersInPlaceOfVideos;
    Usual<SharedBool> interstitialsPaused;
    Usual<SharedBool> videosOff;  // every request is granted at once

    FIELDS(AdsBoard, ConfigAsset, requestVideo, videoWatched, videoFailed, videoSpared, fullScreenAdActive, changeBannerVisibility, requestNoAds,
           requestNoBanner, offersInPlaceOfVideos, interstitialsPaused, videosOff)
};
const AdsBoard& TheAds();
