// A product that is offered for a while, once something has happened. Its record stands in the store's save group, so that it ends
// when it said, whether or not the game runs: what a clock that was turned back makes of it is that it is over.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/time/DateTime.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/core/library/KV_Time.h"
#include <optional>

class BundleStoreData;
class IAPItemData;
class Mark;

class TimedOffer : public ConfigAsset {
public:
    enum class TriggerType { Tutorial, Level, DefeatedLevel };
    struct Record {
        std::string ProductID;
        bool EndedOffer = false, Purchased = false;
        std::string StartedTrigger;  // when it began
        std::string EndedAt;         // when it last ran out unbought
        FIELDS(Record, NoBase, ProductID, EndedOffer, Purchased, StartedTrigger, EndedAt)
    };

    Needed<IAPItemData> IAPItem;
    Ref<BundleStoreData> BundleStore;               // sells it, and calls the player meanwhile
    TriggerType Trigger = TriggerType::Level;
    std::string TriggerTutorial;
    KV_SharedIntReference TriggerLevel;             // the level that must be reached, or at least lost

    KV_ObserverEvent<Ref<TimedOffer>> OnStartOffer, OnEndedOffer;

    virtual void Init();  // goes on with it, or waits for what starts it
    void StartOffer();
    void CheckExpiry();
    void SetPurchased();

    std::optional<Record> SavedOffer() const;
    bool Purchased() const;
    bool WasMissed() const;  // it ended, and nobody bought it
    bool IsActive() const { return current && !current->EndedOffer && !current->StartedTrigger.empty(); }
    bool EndedOffer() const { return current && current->EndedOffer; }
    TimeSpan TimeLeft() const;

    FIELDS(TimedOffer, ConfigAsset, IAPItem, BundleStore, Trigger, TriggerTutorial, TriggerLevel)

protected:
    void OnDisable() override;
    virtual const char* GetSaveKey() const = 0;
    virtual const KV_Time& GetDuration() const = 0;
    void Begin(Record);  // from now on

    std::optional<Record> current;

private:
    void Arm();
    void Listen(bool isOn);
    void OnChangeLevel();
    void OnLossLevel() { OnChangeLevel(); }
    void OnCompleteTutorial();
    void Keep();
    void ReadPeriod();
    void CallPlayer(const Mark&);

    DateTime endOffer;
};
NAMES(TimedOffer::TriggerType, Tutorial, Level, DefeatedLevel)
