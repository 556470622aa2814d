// The door for whatever comes by itself: windows, offers, thanks, a page that a reminder leads to. Nobody opens without the player's
// tap but here, so they come one after the other, and never over a lesson, a challenge, a ride or the end of a level.
//   LevelBreak::Ask(Occasion::Gift, Moment::Break, {this, &UIWindow::Open});
// Beside it WhereIsHe() says what the player is doing. Who only wants to know that asks it, and reads none of the flags behind it.
#pragma once
#include "engine/time/Routine.h"
#include "game/core/pools/Singleton.h"

class UIWindow;

/// Why something comes by itself: the first of these has the first turn.
enum class Occasion {
    Greeting,  // what he finds when he comes, or comes back
    Gift,      // what is his already
    News,
    Question,  // for stars or a permission
    Help,      // for a coupon or a video
    Offer      // of the store, or of tasks for ingots
};
NAMES(Occasion, Greeting, Gift, News, Question, Help, Offer)

/// When it may come.
enum class Moment {
    Break,    // between two levels: the next one stands there, and nobody has moved yet. Each has room for one window that isn't his already
    Free,     // as soon as nothing lies over the road or the page that he looks at; a greeting waits for the road
    OverThis  // at once, whatever he looks at: it is the outcome of what he has just done there
};
NAMES(Moment, Break, Free, OverThis)

/// What the player is doing. A window may lie over any of them: IsCovered().
enum class Place {
    Road,       // he fights, or could
    LevelEnd,   // a level has ended, and the next one isn't there yet
    Lesson,
    Section,    // a page of the tab bar, but for the next two
    Camp,
    Map,
    Challenge,  // until its page has him back
    SideGame
};
NAMES(Place, Road, LevelEnd, Lesson, Section, Camp, Map, Challenge, SideGame)

Place WhereIsHe();
bool IsHeAt(std::initializer_list<Place>);  // one of them
/// A window, the pause menu, or a question of the device lies over it.
bool IsCovered();

/// Where he asked for something that takes its time, such as a video.
class AskedFrom {
public:
    AskedFrom();  // here, now
    bool IsHeStillThere() const;  // nothing lies over it that didn't then

private:
    Place place;
    std::vector<Ref<UIWindow>> windows;  // that were open
};

class LevelBreak : public Singleton<LevelBreak> {
public:
    float delay = 1;  // true seconds: he sees where he is first, and who came by a reminder what it spoke of

    /// Who asks again before his turn has one turn. Who then opens nothing leaves the moment to the next in the row. Without a
    /// battle there are no breaks, and nothing else waits.
    static void Ask(Occasion, Moment, const Handler<>& open);
    /// What he had asked for goes on at once, and may open what it needs.
    static void GoOn(const std::function<void()>& does);
    /// What he had asked for there comes late. If he has gone elsewhere, whatever would open over that waits until he is free.
    static void GoOn(const AskedFrom&, const std::function<void()>& does);
    static bool IsOpening();  // what opens now has come through here
    static bool IsQuiet();    // he would read a hint: nothing lies over what he sees, nobody teaches him, and nothing is due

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
    int breaks = 0;  // since he came
};
