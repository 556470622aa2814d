// Which elements a tutorial's step leaves bright while everything else is dimmed.
#pragma once
#include "engine/object/Math.h"
#include "engine/object/Ref.h"

class TutorialReference;

struct TutorialHighlight {
    ::Color Color{0, 0, 0, 1};  // of the veil over everything else; its opacity is Alpha
    float Alpha = 0.8f;
    bool ArrayHighlight = true;  // all of ObjectsHighlight, else ObjectHighlight alone
    bool HighlightJustFirstIndex = false;  // only the first object of each list
    std::vector<Ref<TutorialReference>> ObjectsHighlight;
    Ref<TutorialReference> ObjectHighlight;
    int index = 0;  // which object of ObjectHighlight, if that names a list

    void HighlightObject() const;
    void UnhighlightObject() const;
    bool IsInReach() const;  // whether a tap reaches any of these objects; true when there are none
    std::vector<Ref<SceneObject>> GetTargets() const;

    FIELDS(TutorialHighlight, NoBase, Color, Alpha, ArrayHighlight, HighlightJustFirstIndex, ObjectsHighlight, ObjectHighlight, index)
};
