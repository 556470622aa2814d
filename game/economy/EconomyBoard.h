// TheEconomy(): the shared events of supplies, crates on the road and offered rewards, which any class may raise or listen to.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

struct PopupCrateData;
struct PopupOfferRewardData;
struct SupplyDropData;

class EconomyBoard : public ConfigAsset {
public:
    Usual<SharedEvent<SupplyDropData>> showSupply;    // with the weapon cards that the player got
    Usual<SharedVoidEvent> onOpenSupply;
    Usual<SharedEvent<PopupCrateData>> openCratePopup;
    Usual<SharedVoidEvent> blockInputForCrate;        // a popup will follow: no touch counts until TheBattle().onEndCrate
    Usual<SharedVoidEvent> onCollectCrate;            // the content of a crate on the road was paid, with or without the popup
    Usual<SharedEvent<PopupOfferRewardData>> offerReward;
    Usual<SharedBool> guestsOnPage;                   // a section shows the purse of a GuestWallet in place of its title

    FIELDS(EconomyBoard, ConfigAsset, showSupply, onOpenSupply, openCratePopup, blockInputForCrate, onCollectCrate, offerReward, guestsOnPage)
};
const EconomyBoard& TheEconomy();
