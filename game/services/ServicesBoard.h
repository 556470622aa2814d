// TheServices(): the variables and events that the services share with other code: the network check, notifications, and offers.
// Offers are tasks of advertisers that pay the player in ingots; he finds them on an offerwall.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class KV_NotificationData;

class ServicesBoard : public ConfigAsset {
public:
    Usual<SharedBool> canCheckInternet;
    Usual<SharedEvent<Ref<KV_NotificationData>>> notificationRequest, cancelNotificationRequest;

    // ---- offers: how the player comes to them
    Usual<SharedVoidEvent> openOfferwall;
    Usual<SharedBool> offersOpenedOnce;                         // whether the player has ever opened them
    Usual<SharedBool> offersFromLobby;                          // whether the player came to the instructions from the lobby
    Usual<SharedString> freeIngotsOrigin, instructionsOrigin;   // what led the player there, for analytics
    Usual<SharedVoidEvent> offersTimerStart, resetIngotsFromVideos;  // the player has seen the offers: no prompt soon

    // ---- offers: what they pay
    Usual<SharedVoidEvent> offersHavePaid;
    Usual<SharedStringEvent> showOffersReward;                  // with the amount of ingots
    Usual<SharedSceneObject> offersClaimButton;                 // the claimed ingots fly from there
    Usual<SharedBool> offersEngaged;                            // whether the player has ever claimed ingots from them
    Usual<SharedIntEvent> offersIngotsPaid;
    Usual<SharedDouble> offersRevenue;                          // US dollars that they earned the game and that are not yet reported
    Usual<SharedVoidEvent> offersRevenueReceived;
    Usual<SharedDoubleEvent> offersRevenueReported;

    FIELDS(ServicesBoard, ConfigAsset, canCheckInternet, notificationRequest, cancelNotificationRequest, openOfferwall, offersOpenedOnce,
           offersFromLobby, freeIngotsOrigin, instructionsOrigin, offersTimerStart, resetIngotsFromVideos, offersHavePaid, showOffersReward,
           offersClaimButton, offersEngaged, offersIngotsPaid, offersRevenue, offersRevenueReceived, offersRevenueReported)
};
const ServicesBoard& TheServices();
