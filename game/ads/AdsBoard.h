// TheAds(): how videos are asked for and end, and who needs the banner's room, for everybody.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class AdsBoard : public ConfigAsset {
public:
    Usual<SharedStringEvent> requestVideo, videoWatched;  // with the placement
    Usual<SharedBool> fullScreenAdActive;
    Usual<SharedBoolEvent> changeBannerVisibility;        // somebody needs its room, or no longer
    Usual<SharedBool> backFromChallenge;                  // from its end until the page opens again

    FIELDS(AdsBoard, ConfigAsset, requestVideo, videoWatched, fullScreenAdActive, changeBannerVisibility, backFromChallenge)
};
const AdsBoard& TheAds();
