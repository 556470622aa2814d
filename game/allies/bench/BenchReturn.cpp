#include "game/allies/bench/BenchReturn.h"
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIAllyCard.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(BenchReturn);

/// The whole open bench counts as this area, too, unless it has only opened for this drag: then the ally can go back to the road.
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
    if (hasSpace) TheRoster().MoveStorage(ally);  // its event also removes the figure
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
