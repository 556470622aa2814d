// Turns one kind of occurrence (an ally recruited, a supply opened, a new day of play) into progress of missions. It keeps no
// count: it reports each occurrence through OnTrack, and the records of all missions that name it add it up. The kinds are in
// MissionRequirements.h.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Hear.h"
#include "game/core/events/KV_ObserverEvent.h"

class KV_MissionRequirementSO : public ConfigAsset {
public:
    KV_ObserverEvent<float> OnTrack;

    virtual void Initialize();         // for each record that listens; what is attached stays so
    virtual void Deinitialize();       // nobody who listens hears anything until the next Initialize
    virtual void OnCreateMission() {}  // for each record of a new set, after its Initialize
    void Track(float amount = 1) { OnTrack.Raise(amount); }

    FIELDS(KV_MissionRequirementSO, ConfigAsset)

protected:
    void OnEnable() override { initialized = false; }
    void OnDisable() override { OnTrack.Reset(); }

    /// Attaches to the source in the game, or leaves it.
    virtual void Listen(bool isOn) = 0;
    /// Nothing of its kind is left to be done, ever. Then whatever is asked for is done: else nobody could claim all missions of a week.
    virtual bool IsExhausted() const { return false; }
    template <class Source>
    void Hear(Source& source, bool isOn) {
        ::Hear(source, isOn, this, &KV_MissionRequirementSO::Count);
    }
    void Count();

private:
    void CountRest();
    bool initialized = false;  // attached
};
