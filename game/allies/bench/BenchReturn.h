// The area where allies of the formation are dropped to return to the bench. It is shown while one is dragged; over this area, the ally
// appears as a card under the finger.
#pragma once
#include "engine/text/Texts.h"
#include "engine/ui/look/Words.h"
#include "game/allies/types.h"

class Element;
class Label;
class UIAllyCard;
class UIBench;

class BenchReturn : public Component {
public:
    Needed<UIBench> uIBench;
    Needed<Label> textInfo;
    Needed<UIAllyCard> uIDragBenchAlly;
    LocalizedString LOC_Return, LOC_NoSpace;
    SurfaceWord normalSurface = "well", highlightedSurface = "Green", noSpaceSurface = "Red";

    bool IsAt(Vector2 pixel) const;
    void Highlight(const SavedAlly&);  // the dragged ally is over this area
    void MoveCard(Vector2 pixel);
    void Unhighlight();
    bool Take(const SavedAlly&) const;  // false, with a warning, if the bench is full

    FIELDS(BenchReturn, Component, uIBench, textInfo, uIDragBenchAlly, LOC_Return, LOC_NoSpace, normalSurface, highlightedSurface, noSpaceSurface)

protected:
    void OnDisable() override { Unhighlight(); }

private:
    bool isHighlighted = false, wasOn = false;  // wasOn: the bench was open before the ally came
};
