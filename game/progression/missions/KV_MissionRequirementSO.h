// What a mission asks for: turns one kind of occurrence (an ally recruited, a supply opened, a new day of play) into progress of
// missions. It keeps no count itself, but reports each occurrence through OnTrack, and the records of all missions that name it
// add it up. The kinds are in MissionRequirements.h.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Hear.h"
#include "game/core/events/KV_ObserverEvent.h"

class KV_MissionRequirementSO : public ConfigAsset {
public:
    KV_ObserverEvent<float> OnTrack;

    virtual void Initialize();         // called for each record that begins to listen; attaches to the game only once
    virtual void Deinitialize();       // detaches: listeners hear nothing until the next Initialize
    virtual void OnCreateMission() {}  // called for each record of a new set, after its Initialize
    void Track(float amount = 1) { OnTrack.Raise(amount); }

    FIELDS(KV_MissionRequirementSO, ConfigAsset)

protected:
    void OnEnable() override { initialized = false; }
    void OnDisable() override { OnTrack.Reset(); }

    /// Registers with the events that it counts, or unregisters.
    virtual void Listen(bool isOn) = 0;
    /// True if nothing of its kind is left to do, ever. Then its missions count as done, so that all missions of a week can be claimed.
    virtual bool IsExhausted() const { return false; }
    template <class Source>
    void Hear(Source& source, bool isOn) {
        ::Hear(source, isOn, this, &KV_MissionRequirementSO::Count);
    }
    void Count();

private:
    void CountRest();
    bool initialized = false;  // registered with its events
};
