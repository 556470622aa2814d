// Asks the player for stars after a level that he won, at a few levels of the road, until he has given some. Who gives many is
// led on to the store's own review.
#pragma once
#include "engine/shared/SharedList.h"
#include "engine/time/Tween.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SkeletalButton;

class RateManager : public UIGenericWindow {
public:
    Usual<SharedIntList> ratingLevels;  // the last one ends the asking
    Usual<SharedInt> ratingStars;  // what he has chosen; 0: nothing yet
    Usual<SharedInt> leastStarsForReview;  // for the store's review
    std::vector<Ref<SceneObject>> starsImage;          // the lit ones, the first star first
    Needed<KV_SkeletalButton> rateBT;
    std::string storeAddress;                          // of the store's web site, for when it can't ask in the game
    std::string applicationId;
    LocalizedString thanks;

    void CheckIfToShowRatePanel();
    void Rate();
    void NativeRate() { Review(); }
    void DirectlyOpen();

    FIELDS(RateManager, UIGenericWindow, ratingLevels, ratingStars, leastStarsForReview, starsImage, rateBT, storeAddress, applicationId, thanks)
    OPERATIONS(RateManager, CheckIfToShowRatePanel, Rate, NativeRate, DirectlyOpen)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    void OnStarRateChange(int stars);
    Task<> Prepare();
    Task<> Review();
    Task<> Thank(bool isGood);

    Tween closing;
    std::string reviewInformation;  // from the store; each is good for one review
};
