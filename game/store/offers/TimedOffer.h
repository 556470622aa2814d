// Base of products that are offered for a while, after something has happened. The record is in the store's save group, so an
// offer ends on time whether or not the game runs, and a clock that was turned back can't prolong it.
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
        std::string StartedTrigger;  // the time at which it began
        std::string EndedAt;         // the time at which it last ended unbought
        FIELDS(Record, NoBase, ProductID, EndedOffer, Purchased, StartedTrigger, EndedAt)
    };

    Needed<IAPItemData> IAPItem;
    Ref<BundleStoreData> BundleStore;               // the card that sells it; its red dot lights while the offer lasts
    TriggerType Trigger = TriggerType::Level;
    std::string TriggerTutorial;
    KV_SharedIntReference TriggerLevel;             // the level to reach, or with DefeatedLevel the lowest one whose defeat counts

    KV_ObserverEvent<Ref<TimedOffer>> OnStartOffer, OnEndedOffer;

    virtual void Init();  // continues the saved offer, or waits for its trigger
    void StartOffer();
    void CheckExpiry();
    void SetPurchased();

    std::optional<Record> SavedOffer() const;
    bool Purchased() const;
    bool WasMissed() const;  // it ended unbought
    bool IsActive() const { return current && !current->EndedOffer && !current->StartedTrigger.empty(); }
    bool EndedOffer() const { return current && current->EndedOffer; }
    TimeSpan TimeLeft() const;

    FIELDS(TimedOffer, ConfigAsset, IAPItem, BundleStore, Trigger, TriggerTutorial, TriggerLevel)

protected:
    void OnDisable() override;
    virtual const char* GetSaveKey() const = 0;
    virtual const KV_Time& GetDuration() const = 0;
    void Begin(Record);  // sets its start to now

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
