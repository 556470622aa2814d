// The offerwall: tasks that earn the player ingots. The stand-in's tasks are done in this very game, whose shared events and variables it
// watches. A few are open at a time; those that are done make room for others on the next day.
#pragma once
#include "engine/services/Service.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"

/// What the player has earned since the last report. If the game was killed, the same report may come again, with the same number.
struct OfferwallReport {
    double revenue = 0;  // US dollars
    double ingots = 0;
    std::int64_t number = 0;
    FIELDS(OfferwallReport, NoBase, revenue, ingots, number)
};

/// One task: events of `counts` that must happen `goal` times, a value that must grow by `goal`, or else coming back on another day.
class WallOffer : public ConfigAsset {
public:
    TextWith<1, 0> title;                  // {0}: how often, or how far
    std::string icon;
    int goal = 1;
    std::vector<Ref<SharedEventBase>> counts;  // only rare events: each one writes to the disk
    Ref<SharedInt> grows;
    double ingots = 10, revenue = 0.1;
    int fromLevel = 0;                         // the lowest level at which it is offered
    CallList<> go;                             // leads the player to the task

    bool IsForAnotherDay() const { return counts.empty() && !grows; }
    FIELDS(WallOffer, ConfigAsset, title, icon, goal, counts, grows, ingots, revenue, fromLevel, go)
};

class OfferwallSettings : public ConfigAsset {
public:
    std::vector<Ref<WallOffer>> offers;  // offered in this order, again and again
    int openAtOnce = 4;
    Ref<SharedInt> level;
    FIELDS(OfferwallSettings, ConfigAsset, offers, openAtOnce, level)
};

/// An offer that the player has seen, and its progress.
struct OpenOffer {
    std::string offer;      // the asset's name
    int begun = 0, at = 0;  // the value of `grows` at the beginning, and how much of the goal is done
    std::int64_t day = 0;   // on which it was first offered
    std::int64_t paidOn = 0;

    const WallOffer* Find() const;  // null once content no longer has it
    bool IsPaid() const { return paidOn != 0; }
    std::string GetTitle() const;
    FIELDS(OpenOffer, NoBase, offer, begun, at, day, paidOn)
};

/// Statics<Offerwall>(). Get a ticket from the NativePresentationCoordinator before you show it: one thing at a time covers the game.
class Offerwall {
public:
    Offerwall();

    Event<> OnClosed;                 // by the player
    Event<OfferwallReport> OnReport;
    Event<> OnChange;                 // of the offers

    /// False if it is shown already. Calls `opened` before it returns, and `cancelled` if the wall ends without the player closing it.
    bool Show(const std::function<void()>& opened, std::function<void()> cancelled);
    bool IsShown() const { return isShown; }
    void Close();                     // by the player
    void Follow(const WallOffer&);    // closes the wall, and leads the player to the offer's task
    void Cancel();
    Task<> QueryEarnings();           // call it at a start, and when the game comes back to the front; later earnings report themselves

    const std::vector<OpenOffer>& GetOffers() const { return kept.open; }  // those that were fetched last
    int CountNew() const;             // how many new ones the player will find there
    int GetFirstNew() const { return kept.next + 1; }  // the number of the next new one, from 1 on
    const std::vector<OpenOffer>& GetPaid() const { return kept.paid; }    // a dozen at most, the latest first
    double GetIngotsSoFar() const { return kept.ingotsSoFar; }

private:
    struct Kept {
        std::int64_t day = 0;                     // of the latest offers
        int next = 0;                             // the place of the next offer in the settings' list
        std::vector<OpenOffer> open, paid;
        double ingotsSoFar = 0;
        double revenue = 0, ingots = 0;           // not yet reported
        OfferwallReport told;                     // the report that is on its way; its number is 0 if there is none
        std::int64_t reports = 0;
        double latestRevenue = 0;
        FIELDS(Kept, NoBase, day, next, open, paid, ingotsSoFar, revenue, ingots, told, reports, latestRevenue)
    };
    Task<> Fetch();
    std::vector<OpenOffer> GetNext(int& next) const;
    bool IsNewDay() const;
    void Renew();
    void Watch(const Ref<WallOffer>&);
    void Count(const WallOffer&);
    void CountDays();
    void Pay(OpenOffer&, const WallOffer&);
    bool PrepareReport();

    const OfferwallSettings& settings;
    Object ear;
    Ref<SceneObject> view;
    bool isShown = false;
    int number = 0;
    std::function<void()> cancelled;
    Kept kept;
};
