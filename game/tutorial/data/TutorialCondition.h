// Decides when a tutorial or a step begins, is left out or ends, and when an advice fits. It can be asked at any time, and once
// started tells of its fulfilment by itself, one time. Its state is the asset's: two steps that wait for the same one share it.
// Most conditions derive from one of the three kinds in conditions/ConditionKinds.h.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

class TutorialCondition : public ConfigAsset {
public:
    Event<> onCompleteCondition;

    virtual bool IsConditionCompleted() const = 0;  // asked in every frame
    virtual void StartCondition() = 0;
    virtual void StopCondition() = 0;
    virtual void ResetCondition() = 0;  // forgets what it heard

    FIELDS(TutorialCondition, ConfigAsset)

protected:
    void OnEnable() override { ResetCondition(); }
    void OnDisable() override { onCompleteCondition.Reset(); }

    void Complete() { StopCondition(); onCompleteCondition.Raise(); }
};
