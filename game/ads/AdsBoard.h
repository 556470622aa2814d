// TheAds(): the events and flags through which all code asks for rewarded videos, hears how they ended, and hides the ad banner.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class AdsBoard : public ConfigAsset {
public:
    Usual<SharedStringEvent> requestVideo, videoWatched, videoFailed;  // with the place that asked
    Usual<SharedVoidEvent> videoSpared;   // the player got without a video what else costs one: for coupons, or free
    Usual<SharedBool> fullScreenAdActive;
    Usual<SharedBoolEvent> changeBannerVisibility;
    Usual<SharedVoidEvent> requestNoAds, requestNoBanner;  // the player has bought it
    Usual<SharedBool> offersInPlaceOfVideos;  // the offer wall takes the place of some videos
    Usual<SharedBool> interstitialsPaused;
    Usual<SharedBool> videosOff;  // every request is granted at once

    FIELDS(AdsBoard, ConfigAsset, requestVideo, videoWatched, videoFailed, videoSpared, fullScreenAdActive, changeBannerVisibility, requestNoAds,
           requestNoBanner, offersInPlaceOfVideos, interstitialsPaused, videosOff)
};
const AdsBoard& TheAds();
