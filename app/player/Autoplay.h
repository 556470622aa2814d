// The scripted player. He has one finger and knows no single screen: he taps what is lit or has a red dot, closes what is open,
// now and then tries what he has long left alone, and otherwise fights. On the road he taps three times a second, elsewhere he
// looks first. What still calls after he was there brings him back only after minutes. What a screen asks for beyond that it
// teaches him itself: game/core/autoplay/PlayerMove.h.
//
// When he gets nowhere for three minutes, the game says where he is stuck, and ends with an error.
#pragma once
#include "app/player/DeadEnd.h"
#include "app/player/Habits.h"
#include "app/player/Savings.h"
#include "engine/ui/pointer/Hand.h"
#include "game/core/autoplay/PlayerMove.h"
#include <map>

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
        double tapped = -1e9, left = -1e9;  // when he tapped it, and when he came back from where it led
        bool hasCalledSince = false;        // its red dot never went out
        int repeats = 0, trip = -1;
        std::vector<double> purse;          // when he tapped it: what he has gained or paid since came of it
    };
    using Buttons = std::vector<Button*>;
    using Dots = std::vector<Element*>;
    void TakeTurn();
    void Fight();
    bool UseMoves(PlayerMove::Turn);
    void Remember(const Button&);
    bool TapOneOf(Buttons);  // that he has left alone for the longest time
    bool GoBack();
    bool Refuses(const SceneObject&);
    void LookForHelp();
    void LookWhereItLed();
    void RememberLeaving();
    void ReturnToRoad();

    static Buttons FindButtons();
    static Dots FindDots();
    static Buttons FindLit(Buttons, const Dots&);
    Buttons FindFresh(Buttons, const Dots&);
    Buttons FindStrange(Buttons) const;

    Habits habits;
    Savings savings;
    DeadEnd deadEnd;
    std::map<std::string, Seen> seen;
    std::map<std::string, double> tried;  // by path: when he last tapped one of those
    std::map<const char*, double> moved;  // when he last made a PlayerMove
    std::vector<std::string> way;       // the buttons that led to where he is
    Ref<Button> latest;
    std::string latestName;
    float sinceTap = -1;
    int trip = 0;                       // away from the road
    int curiosity = 0;                  // so many things he still tries
    double curiousAt = 30;
    bool isInNeed = false;                      // he lost, and has not won since
    bool hasFought = false, hasTapped = false;  // with the latest tap: the dead, a button
    bool wasFree = false, hasLeftRoad = false;  // the battle lay free before the latest tap, and before the first of the way
};
