// The camp's boost: its buildings produce more for half an hour. Each further use makes it last longer. Its time also passes while the
// game is closed.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "engine/time/DateTime.h"

/// The boost's saved state.
struct CampBoostSave {
    std::string StartBoostString;
    bool BoostOn = false;
    int Useds = 0;  // uses of the running boost, or of the last one
    DateTime StartBoosTime;
    FIELDS(CampBoostSave, NoBase, StartBoostString, BoostOn, Useds)
};

class CampBoost : public ConfigAsset {
public:
    int ProductionMultiplier = 2;
    int BoostDuration = 30;  // minutes of one use
    int MaxUses = 4;         // of one boost. StartBoost doesn't check it: UICampBoost offers no more

    Event<> onStartBoost, onExtendedBoost, onStopBoost;

    void Initialize();
    void StartBoost();       // or extends the running one
    void UpdateCampBoost();  // ends it when its time has come
    bool BoostActive() const { return save.BoostOn; }
    int RVUseds() const { return save.Useds; }
    int VisualUseds() const { return save.BoostOn ? save.Useds : 0; }  // uses of the running boost; 0 if none runs
    int TotalBoostDuration() const;  // minutes that all uses of the boost last together
    TimeSpan RemainingTime() const;
    /// How many whole seconds a boost ran between these times, be it the running or the last one. Below 0 means none.
    float GetAmountTimeWithBoost(DateTime startProduction, DateTime endProduction) const;

    FIELDS(CampBoost, ConfigAsset, ProductionMultiplier, BoostDuration, MaxUses)

private:
    DateTime GetEnd() const { return save.StartBoosTime + TimeSpan::FromMinutes(TotalBoostDuration()); }
    void Begin(int uses);
    void Save();

    CampBoostSave save;
};
