// Decides when something opens without the player's tap: a window, an offer, thanks, a page that a reminder leads to. All of these
// have to ask here, so they come one after the other, and never over a tutorial, a challenge, a side game or the end of a level.
//   LevelBreak::Ask(Occasion::Gift, Moment::Break, {this, &UIWindow::Open});
// WhereIsHe() and IsCovered() say what the player is doing: ask them, and not the flags behind them.
#pragma once
#include "engine/time/Routine.h"
#include "game/core/pools/Singleton.h"

class UIWindow;

/// Why something opens by itself. If several things wait, the first in this list comes first.
enum class Occasion {
    Greeting,  // what the player finds when he starts the game, or comes back to it
    Gift,      // what belongs to the player already
    News,
    Question,  // for a rating or a permission
    Help,      // for a coupon or a video
    Offer      // of the store, or of tasks for ingots
};
NAMES(Occasion, Greeting, Gift, News, Question, Help, Offer)

/// When something may open by itself. In a Break, anything after Occasion::Gift only opens as the first window.
enum class Moment {
    Break,    // between two levels: the next one is loaded, and nobody has moved yet
    Free,     // as soon as nothing lies over the road or the page that the player looks at; a greeting waits for the road
    OverThis  // at once, whatever the player looks at: it is the outcome of what he has just done there
};
NAMES(Moment, Break, Free, OverThis)

/// What the player is doing. A window may lie over any of them: IsCovered().
enum class Place {
    Road,       // he fights, or could fight
    LevelEnd,   // a level has ended, and the next one isn't there yet
    Lesson,     // a tutorial has the screen
    Section,    // a page of the tab bar, but for the next two
    Camp,
    Map,
    Challenge,  // until he is back on its page
    SideGame
};
NAMES(Place, Road, LevelEnd, Lesson, Section, Camp, Map, Challenge, SideGame)

Place WhereIsHe();
bool IsHeAt(std::initializer_list<Place>);  // whether WhereIsHe() is one of these
/// Whether a window, the pause menu, or a question of the device lies over the place where the player is.
bool IsCovered();

/// Remembers where the player asked for something that takes its time, such as a video.
class AskedFrom {
public:
    AskedFrom();  // at his place now
    bool IsHeStillThere() const;  // and no window lies over it that didn't then

private:
    Place place;
    std::vector<Ref<UIWindow>> windows;  // those that were open
};

class LevelBreak : public Singleton<LevelBreak> {
public:
    float delay = 1;  // real seconds before a greeting or a break: the player first sees where he is, or what a reminder led him to

    /// Calls `open` at the right moment, once, however often the same is asked for until then. If it opens nothing, the next request
    /// may follow at once. Outside of the battle's scene there are no breaks: requests for one are dropped, all others open at once.
    static void Ask(Occasion, Moment, const Handler<>& open);
    /// Runs `does` at once, and allows it to open windows: the player has asked for that.
    static void GoOn(const std::function<void()>& does);
    /// Runs `does` at once: the late outcome of what the player asked for at that place, such as the award of a video. If he is elsewhere
    /// by now, the windows that it asks for with Moment::OverThis wait until he is free.
    static void GoOn(const AskedFrom&, const std::function<void()>& does);
    static bool IsOpening();  // true while this class opens something
    static bool IsQuiet();    // the player would read a hint now: there is no window, no tutorial, no level's end, and nothing is due

    FIELDS(LevelBreak, Component, delay)

protected:
    void OnFirstFrame() override;

private:
    struct Waiting {
        Occasion occasion;
        Moment moment;
        Handler<> open;
        bool IsWelcome() const { return occasion == Occasion::Greeting && moment == Moment::Free; }
        bool operator==(const Waiting&) const = default;
    };
    static void Open(const Waiting&);
    bool MayCome(const Waiting&, double secondsFree) const;
    bool IsWelcoming() const;
    Routine BeginBreak();
    Routine Serve();

    std::vector<Waiting> waiting;  // the next one first
    Routines::Id serving = 0;
    bool isBreak = false, hasHadWindow = false, hasWelcomed = false;
    int breaks = 0;  // since the battle's scene was loaded
};
