/*
 * Turns the references of a tutorial's step into scene objects that are lit, listed or tested for
 * a tap. A highlight uses either ObjectsHighlight or the single ObjectHighlight with its index, as
 * ArrayHighlight says, and each of its methods makes that choice anew. The step combines the
 * highlight with its pointer, and its switches Highlight and Pointer decide which of the two
 * counts.
 */
#include "engine/data/Registry.h"
#include "game/tutorial/conditions/ConditionKinds.h"
#include "game/tutorial/data/TutorialAction.h"
#include "game/tutorial/data/TutorialLoopAction.h"
#include "game/tutorial/data/TutorialPack.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/TutorialReference.h"

REGISTER(TutorialAction);
REGISTER(TutorialCondition);
REGISTER(TutorialLoopAction);
REGISTER(TutorialPack);
REGISTER(TutorialSet);
REGISTER(TutorialStep);

// A step that is listed twice yields its first place.
int TutorialSet::GetIndex(const Ref<TutorialStep>& step) const {
    auto found = std::ranges::find(Steps, step);
    return found == Steps.end() ? -1 : int(found - Steps.begin());
}

void TutorialHighlight::HighlightObject() const {
    if (!ArrayHighlight) {
        if (ObjectHighlight) ObjectHighlight->Highlight(index);
        return;
    }
    // Null entries are skipped. HighlightJustFirstIndex matters only for references that are
    // lists; others are highlighted whole.
    for (auto& reference : ObjectsHighlight)
        if (reference) HighlightJustFirstIndex && reference->IsArray() ? reference->Highlight(0) : reference->Highlight();
}

void TutorialHighlight::UnhighlightObject() const {
    if (!ArrayHighlight) {
        if (ObjectHighlight) ObjectHighlight->Unhighlight(index);
        return;
    }
    // Needs no regard for HighlightJustFirstIndex: each reference is cleared without an index,
    // whether one or all of its objects were lit.
    for (auto& reference : ObjectsHighlight)
        if (reference) reference->Unhighlight();
}

// One object in reach is enough, so a partly covered highlight still counts as reachable.
bool TutorialHighlight::IsInReach() const {
    if (!ArrayHighlight) return !ObjectHighlight || ObjectHighlight->IsInReach(index);
    return ObjectsHighlight.empty() || std::ranges::any_of(ObjectsHighlight, [](auto& reference) { return reference && reference->IsInReach(); });
}

// The pointer goes before the highlight: if it has a Target1, that alone decides, and neither
// Target2 nor the highlighted objects are asked. A step with neither pointer target nor highlight
// counts as in reach.
bool TutorialStep::IsInReach() const {
    if (Pointer && PointerConfiguration.Target1) return PointerConfiguration.Target1->IsInReach(PointerConfiguration.index1);
    return !Highlight || HighlightConfiguration.IsInReach();
}

std::vector<Ref<SceneObject>> TutorialHighlight::GetTargets() const {
    std::vector<Ref<SceneObject>> targets;
    auto add = [&](const Ref<SceneObject>& target) { if (target) targets.push_back(target); };
    if (!ArrayHighlight && ObjectHighlight) add(ObjectHighlight->GetObject(index));
    // Asks each reference for at least object 0, even if its Length() is 0; objects that don't
    // exist are dropped by add. A Length() of 3 gives the objects 0, 1 and 2, or just 0 with
    // HighlightJustFirstIndex.
    if (ArrayHighlight)
        for (auto& reference : ObjectsHighlight)
            for (int i = 0; reference && i < std::max(1, HighlightJustFirstIndex ? 1 : reference->Length()); ++i) add(reference->GetObject(i));
    return targets;
}

// Highlighted objects come first, then the pointer's targets. An object that is both highlighted
// and pointed at appears twice.
std::vector<Ref<SceneObject>> TutorialStep::GetTargets() const {
    auto targets = Highlight ? HighlightConfiguration.GetTargets() : std::vector<Ref<SceneObject>>();
    auto add = [&](const Ref<TutorialReference>& target, int index) { if (target && target->GetObject(index)) targets.push_back(target->GetObject(index)); };
    if (Pointer) {
        add(PointerConfiguration.Target1, PointerConfiguration.index1);
        add(PointerConfiguration.Target2, PointerConfiguration.index2);
    }
    return targets;
}
