// A wall of advertisers' offers that earn the player something, and the reward centre with its floating button. The stand-in has a few
// offers a day: for each, a poster wants to be looked at for longer than a video's.
#pragma once
#include "engine/object/Math.h"
#include "engine/services/Service.h"
#include "engine/shared/Event.h"

/// What the player earned since the last report.
struct OfferwallReport {
    double revenue = 0;  // US dollars
    double ingots = 0;
};

class OfferwallSettings : public ConfigAsset {
public:
    double revenue = 0.25, ingots = 20;  // for each offer
    int offersADay = 2;
    float lookSeconds = 12;
    FIELDS(OfferwallSettings, ConfigAsset, revenue, ingots, offersADay, lookSeconds)
};

/// One wall. Whoever shows it holds the ticket for it.
class Offerwall {
public:
    Offerwall() { Services::Read("offerwall", kept); }

    Event<> OnClosed;                        // by the player
    Event<OfferwallReport> OnReport;         // what it tells may be told again after a kill, but is never lost
    bool IsShown() const { return isShown; }
    /// False when it can't. Opened is called inside; cancelled when it ends but not by the player.
    bool Show(const std::function<void()>& opened, std::function<void()> cancelled);
    void Cancel();
    Task<> QueryEarnings();                  // after the wall, at a start, and when the game comes back to the front

private:
    struct Kept {
        std::int64_t day = 0;                // of the last offer
        int taken = 0;                       // on that day
        double revenue = 0, ingots = 0;      // not yet reported
        FIELDS(Kept, NoBase, day, taken, revenue, ingots)
    };
    Task<> Run();
    Task<bool> OfferOne();                   // whether there may be another
    int CountOffers();
    void Earn();

    bool isShown = false;
    int number = 0;
    std::function<void()> cancelled;
    Kept kept;
};

class RewardCenter {
public:
    bool isForceHidden = false;
    int fetchInterval = 0;

    Task<> Initialize();
    bool IsDataReady() const { return isReady; }
    bool IsButtonVisible() const { return isButtonVisible && !isForceHidden; }
    void ShowButton(Vector2 shareOfScreen, int sortOrder) { place = shareOfScreen, order = sortOrder, isButtonVisible = isReady; }
    void HideButton() { isButtonVisible = false; }
    Vector2 GetButtonPlace() const { return place; }
    int GetButtonOrder() const { return order; }
    Event<bool> OnScreenOpen;  // its own screen opened or closed

private:
    bool isReady = false, isButtonVisible = false;
    Vector2 place{0};
    int order = 0;
};
