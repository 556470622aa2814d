// Tracks which store offers are on the screen, so that analytics can report a purchase together with the offer that led to it. Screens
// report when they show and close an offer, IAPManager when something is bought.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/analytics/types.h"
#include "game/core/events/KV_ObserverEvent.h"

class IAPResourceInfoTrackSO : public ConfigAsset {
public:
    using InfoIAP = ::InfoIAP;

    KV_ObserverEvent<InfoIAP> OnIAPShow, OnIAPClick;
    KV_ObserverEvent<InfoIAP, double, std::string> OnIAPPurchase;  // with the price and its currency's code
    KV_ObserverEvent<InfoIAP, float> OnIAPClose;                   // and for how many seconds it was open

    /// Several packs are joined with ",".
    void SendIAPShow(std::string placement, std::string showType, std::string triggerType, std::string_view packName);
    void SendIAPClose(std::string placement, std::string showType, std::string triggerType, std::string_view packName, float duration);
    void SendIAPClick(const InfoIAP& offer) { OnIAPClick.Raise(offer); }
    void SendIAPPurchase(const InfoIAP& offer, double price, const std::string& currency) { OnIAPPurchase.Raise(offer, price, currency); }
    InfoIAP GetPurchaseContext(const std::string& packName) const;  // the newest offer that shows it

    static std::string NormalizePackNames(std::string_view names);

    FIELDS(IAPResourceInfoTrackSO, ConfigAsset)

protected:
    void OnDisable() override;

private:
    std::vector<InfoIAP> visibleOffers;  // the latest last
};
