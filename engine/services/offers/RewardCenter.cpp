/*
 * Keeps the state of the reward centre's button, and makes its view when the button is first
 * shown.
 */
#include "engine/services/offers/RewardCenter.h"
#include "engine/services/offers/OfferwallView.h"
#include "engine/services/Service.h"

Task<> RewardCenter::Initialize() {
    co_await Services::Reply("rewardCenter.initialize");
    isReady = true;
}

void RewardCenter::ShowButton(Vector2 shareOfScreen, int sortOrder) {
    place = shareOfScreen;
    order = sortOrder;
    // A call before Initialize() has finished leaves the button hidden; it must be repeated later.
    isButtonVisible = isReady;
    if (isButtonVisible) ShowOfferView("RewardCenter", view);
}
