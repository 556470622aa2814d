// TheAllies(): what all code shares about the player's allies: the roster, the bench, and the flags and events of their screens.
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
    Usual<AlliesManager> roster;  // all allies that the player owns
    Usual<BenchManager> bench;
    Usual<SharedInt> amountAlliesObtained;  // how many the player ever got
    Usual<SharedBool> isDraggingAlly, alliesSectionInputPaused;
    Usual<SharedEvent<UIPopupAllyData>> showAllyPopup;
    Usual<SharedEvent<DropAllies>> showDropAllies;
    Usual<SharedEvent<SavedAlly>> offerCloneAlly;  // raised when this ally has no equal to merge with
    Usual<SharedVoidEvent> showBench;  // opens the bench in the allies section
    Usual<SharedVoidEvent> openPopupBenchRows, openPopupDiscard, onCancelDiscardAllies;

    FIELDS(AlliesBoard, ConfigAsset, roster, bench, amountAlliesObtained, isDraggingAlly, alliesSectionInputPaused, showAllyPopup, showDropAllies,
           offerCloneAlly, showBench, openPopupBenchRows, openPopupDiscard, onCancelDiscardAllies)
};
const AlliesBoard& TheAllies();
inline AlliesManager& TheRoster() { return *TheAllies().roster; }
