/*
 * Keeps a list of the offers that are open: showing one adds it, closing one removes it, and both
 * raise an event. GetPurchaseContext searches this list to tell which offer a pack was bought
 * from, so it must be asked before that offer is closed.
 */
#include "game/analytics/IAPResourceInfoTrackSO.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/core/library/Utility.h"

REGISTER(IAPResourceInfoTrackSO);

// From "a, ,b " come "a" and "b": blank entries are dropped, and spaces around a name are cut off.
static std::vector<std::string> SplitPackNames(std::string_view names) {
    std::vector<std::string> packs;
    for (auto& name : Utility::Split(names, ',')) if (!Utility::IsBlank(name)) AddOnce(packs, Utility::Trim(name));
    return packs;
}

std::string IAPResourceInfoTrackSO::NormalizePackNames(std::string_view names) {
    std::string joined;
    for (auto& name : SplitPackNames(names)) joined += (joined.empty() ? "" : ",") + name;
    return joined;
}

void IAPResourceInfoTrackSO::SendIAPShow(std::string placement, std::string showType, std::string triggerType, std::string_view packName) {
    InfoIAP offer{std::move(placement), std::move(showType), std::move(triggerType), NormalizePackNames(packName)};
    // Listed before the event is raised, so that a listener can already find the offer through
    // GetPurchaseContext.
    visibleOffers.push_back(offer);
    OnIAPShow.Raise(offer);
}

void IAPResourceInfoTrackSO::SendIAPClose(std::string placement, std::string showType, std::string triggerType, std::string_view packName,
                                          float duration) {
    InfoIAP offer{std::move(placement), std::move(showType), std::move(triggerType), NormalizePackNames(packName)};
    // The pack names are left out of the comparison, so an offer whose packs have changed since it
    // was shown is still found.
    auto isSame = [&](const InfoIAP& one) {
        return one.Placemnet == offer.Placemnet && one.ShowType == offer.ShowType && one.TriggerType == offer.TriggerType;
    };
    auto found = std::find_if(visibleOffers.rbegin(), visibleOffers.rend(), isSame);
    // base() of a reverse iterator points one element further on, hence std::next. Only the newest
    // match is removed, so an offer shown twice must be closed twice. Without a match the close is
    // still reported.
    if (found != visibleOffers.rend()) visibleOffers.erase(std::next(found).base());
    OnIAPClose.Raise(offer, duration);
}

InfoIAP IAPResourceInfoTrackSO::GetPurchaseContext(const std::string& packName) const {
    InfoIAP context{"unknown", "unknown", "unknown", packName};
    auto shows = [&](const InfoIAP& offer) {
        auto packs = SplitPackNames(offer.PackName);
        return Contains(packs, packName);
    };
    auto found = std::find_if(visibleOffers.rbegin(), visibleOffers.rend(), shows);
    if (found != visibleOffers.rend()) {
        context = *found;
        // An offer of "a,b" may lead to the purchase of b; the context then names b alone.
        context.PackName = packName;
    }
    return context;
}

void IAPResourceInfoTrackSO::OnDisable() {
    visibleOffers.clear();
    OnIAPShow.Reset();
    OnIAPClick.Reset();
    OnIAPPurchase.Reset();
    OnIAPClose.Reset();
}
