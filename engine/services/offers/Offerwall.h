// A wall of offers: things to do that earn the player something. The stand-in's offers are done in this very game, which it watches
// by the events and values that the game shares. Some are open at a time; what is done makes room for another on the next day.
#pragma once
#include "engine/services/Service.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"

/// What the player earned since the last report. After a kill the same one may come again, with the same number.
struct OfferwallReport {
    double revenue = 0;  // US dollars
    double ingots = 0;
    std::int64_t number = 0;
    FIELDS(OfferwallReport, NoBase, revenue, ingots, number)
};

/// One of: something that happens so often, a value that grows by so much, or coming back on another day.
class WallOffer : public ConfigAsset {
public:
    TextWith<1, 0> title;                  // {0}: how often, or how far
    std::string icon;
    int goal = 1;
    std::vector<Ref<SharedEventBase>> counts;  // rare ones: each is written to the disk
    Ref<SharedInt> grows;
    double ingots = 10, revenue = 0.1;
    int fromLevel = 0;                         // before that it isn't offered
    CallList<> go;                             // leads there

    bool IsForAnotherDay() const { return counts.empty() && !grows; }
    FIELDS(WallOffer, ConfigAsset, title, icon, goal, counts, grows, ingots, revenue, fromLevel, go)
};

class OfferwallSettings : public ConfigAsset {
public:
    std::vector<Ref<WallOffer>> offers;  // they come in that order, again and again
    int openAtOnce = 4;
    Ref<SharedInt> level;
    FIELDS(OfferwallSettings, ConfigAsset, offers, openAtOnce, level)
};

/// An offer that the player has seen, and how far he is.
struct OpenOffer {
    std::string offer;      // the asset's name
    int begun = 0, at = 0;  // what "grows" was then, and how much of the goal is done
    std::int64_t day = 0;   // on which he saw it
    std::int64_t paidOn = 0;

    const WallOffer* Find() const;  // none once it is no longer offered
    bool IsPaid() const { return paidOn != 0; }
    std::string GetTitle() const;
    FIELDS(OpenOffer, NoBase, offer, begun, at, day, paidOn)
};

/// Statics<Offerwall>(). Whoever shows it holds the ticket for it.
class Offerwall {
public:
    Offerwall();

    Event<> OnClosed;                 // by the player
    Event<OfferwallReport> OnReport;
    Event<> OnChange;                 // of the offers

    /// False when it can't. Opened is called inside; cancelled when it ends but not by the player.
    bool Show(const std::function<void()>& opened, std::function<void()> cancelled);
    bool IsShown() const { return isShown; }
    void Close();                     // by the player
    void Follow(const WallOffer&);    // closes it and leads there
    void Cancel();
    Task<> QueryEarnings();           // at a start, and when the game comes back to the front; what is earned later is told by itself

    const std::vector<OpenOffer>& GetOffers() const { return kept.open; }  // none while they are being fetched
    int CountNew() const;             // that he will find there, and hasn't seen yet
    int GetFirstNew() const { return kept.next + 1; }  // its number, from 1 on
    const std::vector<OpenOffer>& GetPaid() const { return kept.paid; }    // the latest ones, the last first
    double GetIngotsSoFar() const { return kept.ingotsSoFar; }

private:
    struct Kept {
        std::int64_t day = 0;                     // of the latest offers
        int next = 0;                             // in the order of all
        std::vector<OpenOffer> open, paid;
        double ingotsSoFar = 0;
        double revenue = 0, ingots = 0;           // not yet reported
        OfferwallReport told;                     // on its way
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
