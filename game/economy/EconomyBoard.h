// TheEconomy(): what supplies, crates and offered rewards tell each other, for everybody.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

struct PopupCrateData;
struct PopupOfferRewardData;
struct SupplyDropData;

class EconomyBoard : public ConfigAsset {
public:
    Usual<SharedEvent<SupplyDropData>> showSupply;    // the weapons that came out of one
    Usual<SharedVoidEvent> onOpenSupply;
    Usual<SharedEvent<PopupCrateData>> openCratePopup;
    Usual<SharedVoidEvent> blockInputForCrate;        // until its popup is there
    Usual<SharedVoidEvent> onCollectCrate;            // of the road, however it was paid
    Usual<SharedEvent<PopupOfferRewardData>> offerReward;
    Usual<SharedBool> guestsOnPage;                   // purses that show only where they are needed

    FIELDS(EconomyBoard, ConfigAsset, showSupply, onOpenSupply, openCratePopup, blockInputForCrate, onCollectCrate, offerReward, guestsOnPage)
};
const EconomyBoard& TheEconomy();
