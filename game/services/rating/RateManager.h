// The window that asks the player to rate the game with stars. It opens after the player has won one of a few levels of the road,
// until he has rated the game. If he gives many stars, the store's own review follows.
#pragma once
#include "engine/shared/SharedList.h"
#include "engine/time/Tween.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SkeletalButton;

class RateManager : public UIGenericWindow {
public:
    Usual<SharedIntList> ratingLevels;  // the levels after which it asks; after the last of them it never asks again
    Usual<SharedInt> ratingStars;  // the player's choice; 0: none yet
    Usual<SharedInt> leastStarsForReview;  // from so many on the store's review follows
    std::vector<Ref<SceneObject>> starsImage;          // the pictures of lit stars, the first star first
    Needed<KV_SkeletalButton> rateBT;
    std::string storeAddress;                          // the store's web site, opened if its review can't be shown in the game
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
    std::string reviewInformation;  // from the store, and valid for one review
};
