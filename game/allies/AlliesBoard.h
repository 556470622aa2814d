// TheAllies(): whom the player has, and what their screens share.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/allies/types.h"

class AlliesManager;
class BenchManager;
struct DropAllies;
struct UIPopupAllyData;

class AlliesBoard : public ConfigAsset {
public:
    Usual<AlliesManager> roster;  // whom the player has
    Usual<BenchManager> bench;
    Usual<SharedInt> amountAlliesObtained;  // ever
    Usual<SharedBool> isDraggingAlly, alliesSectionInputPaused;
    Usual<SharedEvent<UIPopupAllyData>> showAllyPopup;
    Usual<SharedEvent<DropAllies>> showDropAllies;
    Usual<SharedEvent<SavedAlly>> offerCloneAlly;  // there is none like him to merge with
    Usual<SharedVoidEvent> showBench;  // in the section: the first ones of all wait there for the player
    Usual<SharedVoidEvent> openPopupBenchRows, openPopupDiscard, onCancelDiscardAllies;

    FIELDS(AlliesBoard, ConfigAsset, roster, bench, amountAlliesObtained, isDraggingAlly, alliesSectionInputPaused, showAllyPopup, showDropAllies,
           offerCloneAlly, showBench, openPopupBenchRows, openPopupDiscard, onCancelDiscardAllies)
};
const AlliesBoard& TheAllies();
inline AlliesManager& TheRoster() { return *TheAllies().roster; }
