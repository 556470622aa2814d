#include "engine/data/Registry.h"
#include "game/tutorial/conditions/ConditionKinds.h"
#include "game/tutorial/data/TutorialAction.h"
#include "game/tutorial/data/TutorialLoopAction.h"
#include "game/tutorial/data/TutorialPack.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/references/TutorialReference.h"

REGISTER(TutorialAction);
REGISTER(TutorialCondition);
REGISTER(TutorialLoopAction);
REGISTER(TutorialPack);
REGISTER(TutorialSet);
REGISTER(TutorialStep);

int TutorialSet::GetIndex(const Ref<TutorialStep>& step) const {
    auto found = std::ranges::find(Steps, step);
    return found == Steps.end() ? -1 : int(found - Steps.begin());
}

void TutorialHighlight::HighlightObject() const {
    if (!ArrayHighlight) {
        if (ObjectHighlight) ObjectHighlight->Highlight(index);
        return;
    }
    for (auto& reference : ObjectsHighlight)
        if (reference) HighlightJustFirstIndex && reference->IsArray() ? reference->Highlight(0) : reference->Highlight();
}

void TutorialHighlight::UnhighlightObject() const {
    if (!ArrayHighlight) {
        if (ObjectHighlight) ObjectHighlight->Unhighlight(index);
        return;
    }
    for (auto& reference : ObjectsHighlight)
        if (reference) reference->Unhighlight();
}

bool TutorialHighlight::IsInReach() const {
    if (!ArrayHighlight) return !ObjectHighlight || ObjectHighlight->IsInReach(index);
    return ObjectsHighlight.empty() || std::ranges::any_of(ObjectsHighlight, [](auto& reference) { return reference && reference->IsInReach(); });
}

bool TutorialStep::IsInReach() const {
    if (Pointer && PointerConfiguration.Target1) return PointerConfiguration.Target1->IsInReach(PointerConfiguration.index1);
    return !Highlight || HighlightConfiguration.IsInReach();
}
