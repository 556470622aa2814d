#include "game/allies/bench/BenchReturn.h"
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIAllyCard.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(BenchReturn);

/// The open bench takes him anywhere; a bench that only opened for him lets him back onto the road.
bool BenchReturn::IsAt(Vector2 pixel) const {
    bool hasOpenedForHim = isHighlighted && !wasOn;
    return Get<Element>()->Contains(pixel) || (uIBench->IsOpening() && !hasOpenedForHim && uIBench->benchPanel->Contains(pixel));
}

void BenchReturn::Highlight(const SavedAlly& ally) {
    if (std::exchange(isHighlighted, true)) return;
    bool hasSpace = TheRoster().FreeSlotsAmount() > 0;
    textInfo->SetLocalized(hasSpace ? LOC_Return : LOC_NoSpace);
    Get<Element>()->SetSurface(hasSpace ? highlightedSurface : noSpaceSurface);
    uIDragBenchAlly->Show(ally);
    wasOn = uIBench->IsOpening();
    uIBench->Open();
}

bool BenchReturn::Take(const SavedAlly& ally) const {
    bool hasSpace = TheRoster().FreeSlotsAmount() > 0;
    if (hasSpace) TheRoster().MoveStorage(ally);  // his figure goes with it
    else UIWarnings::ShowWarn(LOC_NoSpace.Get());
    return hasSpace;
}

void BenchReturn::MoveCard(Vector2 pixel) { uIDragBenchAlly->GetObject().SetPosition(Vector3(pixel, 0)); }

void BenchReturn::Unhighlight() {
    if (!std::exchange(isHighlighted, false)) return;
    textInfo->SetLocalized(LOC_Return);
    Get<Element>()->SetSurface(normalSurface);
    uIDragBenchAlly->Hide();
    if (!wasOn) uIBench->Close();
}
