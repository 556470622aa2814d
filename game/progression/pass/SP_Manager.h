// Starts the season pass when the battle's scene starts, updates it every second, and reports its progress to analytics.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"

class KV_SoundSet;
class SP_Mission;
class SurvivorPassManager;

class SP_Manager : public Component {
public:
    Usual<SurvivorPassManager> survivorPassManager{"SurvivorPass"};
    Ref<KV_SoundSet> SFX_OnGetDropPassPoint;

    FIELDS(SP_Manager, Component, survivorPassManager, SFX_OnGetDropPassPoint)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    void TellLevel();
    void TellMission(const Ref<SP_Mission>&);
    void TellPurchase();
    void TellExpiry();
    void OnPointArrived();
    double GetDays() const;  // since the season began

    Interval cont{1};
};
