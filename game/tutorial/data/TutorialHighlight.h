// What a step leaves bright while everything else is dimmed.
#pragma once
#include "engine/object/Math.h"
#include "engine/object/Ref.h"

class TutorialReference;

struct TutorialHighlight {
    ::Color Color{0, 0, 0, 1};  // of the dark; its opacity is Alpha
    float Alpha = 0.8f;
    bool ArrayHighlight = true;  // all of ObjectsHighlight, else ObjectHighlight alone
    bool HighlightJustFirstIndex = false;  // of each list its first object
    std::vector<Ref<TutorialReference>> ObjectsHighlight;
    Ref<TutorialReference> ObjectHighlight;
    int index = 0;  // of ObjectHighlight, if it names a list

    void HighlightObject() const;
    void UnhighlightObject() const;
    bool IsInReach() const;  // any of it; also when there is nothing
    std::vector<Ref<SceneObject>> GetTargets() const;

    FIELDS(TutorialHighlight, NoBase, Color, Alpha, ArrayHighlight, HighlightJustFirstIndex, ObjectsHighlight, ObjectHighlight, index)
};
