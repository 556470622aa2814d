// More production for half an hour. Each further use makes it last longer; it goes on, and ends, while the game is closed.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "engine/time/DateTime.h"

/// What is remembered of it.
struct CampBoostSave {
    std::string StartBoostString;
    bool BoostOn = false;
    int Useds = 0;  // of the boost that runs, or of the last one
    DateTime StartBoosTime;
    FIELDS(CampBoostSave, NoBase, StartBoostString, BoostOn, Useds)
};

class CampBoost : public ConfigAsset {
public:
    int ProductionMultiplier = 2;
    int BoostDuration = 30;  // minutes of one use
    int MaxUses = 4;         // whoever sells it refuses more

    Event<> onStartBoost, onExtendedBoost, onStopBoost;

    void Initialize();
    void StartBoost();       // or a further use of the one that runs
    void UpdateCampBoost();  // ends it when its time has come
    bool BoostActive() const { return save.BoostOn; }
    int RVUseds() const { return save.Useds; }
    int VisualUseds() const { return save.BoostOn ? save.Useds : 0; }
    int TotalBoostDuration() const;  // minutes
    TimeSpan RemainingTime() const;
    /// Whole seconds of it between them, also of the last one; none if they are below 0.
    float GetAmountTimeWithBoost(DateTime startProduction, DateTime endProduction) const;

    FIELDS(CampBoost, ConfigAsset, ProductionMultiplier, BoostDuration, MaxUses)

private:
    DateTime GetEnd() const { return save.StartBoosTime + TimeSpan::FromMinutes(TotalBoostDuration()); }
    void Begin(int uses);
    void Save();

    CampBoostSave save;
};
