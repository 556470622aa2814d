// A wall of advertisers' offers that earn the player something, and the reward centre with its floating button.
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
    double revenue = 0.25, ingots = 20;  // for the one offer of the stand-in
    FIELDS(OfferwallSettings, ConfigAsset, revenue, ingots)
};

/// One wall. Whoever shows it holds the ticket for it.
class Offerwall {
public:
    Event<> OnClosed;                        // by the player
    Event<OfferwallReport> OnReport;         // at a start, and when the game comes back to the front
    bool IsShown() const { return isShown; }
    /// False when it can't. Opened is called inside; cancelled when it ends but not by the player.
    bool Show(const std::function<void()>& opened, std::function<void()> cancelled);
    void Cancel();
    Task<> QueryEarnings();

private:
    Task<> Run();
    bool isShown = false;
    int number = 0;
    std::function<void()> cancelled;
    OfferwallReport unreported;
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
