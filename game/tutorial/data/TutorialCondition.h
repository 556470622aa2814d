// A condition that decides when a tutorial or a step begins, is skipped or ends, and when an advice fits. It can be asked at any
// time; after StartCondition() most kinds also raise onCompleteCondition, once. The asset itself holds the state: two steps that
// wait for the same condition share it. Most conditions derive from one of the three kinds in conditions/ConditionKinds.h.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

class TutorialCondition : public ConfigAsset {
public:
    Event<> onCompleteCondition;

    virtual bool IsConditionCompleted() const = 0;  // called in every frame
    virtual void StartCondition() = 0;
    virtual void StopCondition() = 0;
    virtual void ResetCondition() = 0;  // forgets the events that it has heard

    FIELDS(TutorialCondition, ConfigAsset)

protected:
    void OnEnable() override { ResetCondition(); }
    void OnDisable() override { onCompleteCondition.Reset(); }

    void Complete() { StopCondition(); onCompleteCondition.Raise(); }
};
