// The scripted player, --autoplay. He has one finger and knows nothing about single screens: he taps buttons that are lit or have
// a red dot, closes what is open, now and then tries a button that he hasn't touched for long, and otherwise fights. In battle he
// taps three times a second, on screens more slowly. If a red dot stays after he was there, he only comes back after minutes.
// Screens that need more than taps, such as a drag, teach him that themselves: game/core/autoplay/PlayerMove.h.
//
// If he makes no progress for three minutes, the game logs where he is stuck, and ends with an error: DeadEnd.h.
#pragma once
#include "app/player/DeadEnd.h"
#include "app/player/Habits.h"
#include "app/player/Savings.h"
#include "engine/ui/pointer/Hand.h"
#include "game/core/autoplay/PlayerMove.h"
#include <map>
#include <unordered_map>

class Button;
class Element;

class Autoplay : public Component {
public:
    static void Begin(const Habits& = {});
    FIELDS(Autoplay, Component)

protected:
    void OnFrame() override;

private:
    struct Seen {
        double tapped = -1e9, left = -1e9;  // when he last tapped the button, and when he came back from where it leads
        bool hasCalledSince = false;        // its red dot has never gone out since
        int repeats = 0, trip = -1;
        std::vector<double> purse;          // all currencies at the last tap: if they haven't changed at the next, the tap had no effect
    };
    using Identity = std::size_t;
    using Buttons = std::vector<Button*>;
    using Dots = std::vector<Element*>;
    void TakeTurn();
    void Fight();
    bool UseMoves(PlayerMove::Turn);
    void Remember(const Button&);
    bool TapOneOf(Buttons);  // taps the one that he hasn't tapped for the longest time
    bool GoBack();
    bool Refuses(const SceneObject&);
    void LookForHelp();
    void LookWhereItLed();
    void RememberLeaving();
    void ReturnToRoad();

    static Identity Identify(const Button&);
    static Buttons FindButtons();
    static Dots FindDots();
    static Buttons FindLit(Buttons, const Dots&);
    Buttons FindFresh(Buttons, const Dots&);
    Buttons FindStrange(Buttons) const;

    Habits habits;
    Savings savings;
    DeadEnd deadEnd;
    std::unordered_map<Identity, Seen> seen;
    std::map<std::string, double> tried;  // by path: when he last tapped a button with that path
    std::map<const char*, double> moved;  // when he last made each PlayerMove
    Buttons outOfReach;                 // buttons that couldn't be tapped in this turn
    std::vector<Identity> way;          // the buttons that led to the present screen
    Ref<Button> latest;
    Identity latestIdentity = 0;
    float sinceTap = -1;
    int trip = 0;                       // counts his trips from the battle to the screens
    int curiosity = 0;                  // how many unknown buttons he still tries in this round
    double curiousAt = 30;
    bool isInNeed = false;                      // he has lost a level, and not won since
    bool hasFought = false, hasTapped = false;  // what the last tap was for: the battle, or a button
    bool wasFree = false, hasLeftRoad = false;  // whether nothing covered the battle before the last tap, and before the first tap of `way`
};
