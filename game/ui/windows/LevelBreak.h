// The moment between two levels: the next one stands there, and nobody has moved yet. Whatever comes by itself comes then, and only
// one: who else has asked waits for a later one, the most important first. Never two in a row: after each, and after a lesson
// or an ad, the player has his peace for a while.
//   LevelBreak::Ask(Occasion::Gift, {this, &UIWindow::Open});
#pragma once
#include "engine/time/Tween.h"
#include "game/core/pools/Singleton.h"
#include "game/core/state/KV_GameState.h"

/// Why something comes by itself, in the order of importance.
enum class Occasion {
    Greeting,  // what happened while he was away
    Gift,      // what is his already
    News,
    // ---- from here on the player is to give something: not in the first minutes, and seldom
    Question,  // for stars or a permission; never after a defeat
    Help,      // for a coupon or a video
    Offer      // of the store, or of tasks for ingots; never after a defeat, and once in each run of the game
};
NAMES(Occasion, Greeting, Gift, News, Question, Help, Offer)

class LevelBreak : public Singleton<LevelBreak> {
public:
    float delay = 1;  // true seconds: he sees where he is first, and who came by a reminder what it spoke of
    float secondsOfPeace = 90, secondsBetweenWishes = 600;
    double comesFrom = 0, wantsFrom = 300;  // seconds of this run of the game; whoever comes, or wants something, moves them on

    /// Without a battle there are no breaks. Whoever then opens nothing leaves the moment to the next in the row.
    static void Ask(Occasion, const Handler<>& open);
    /// For an offer on a screen that opens anyway. If it is true, the next one has to wait as after any other.
    static bool TakeTurnToSell();

    FIELDS(LevelBreak, Component, delay, secondsOfPeace, secondsBetweenWishes, wantsFrom)

protected:
    void OnFirstFrame() override;

private:
    struct Waiting {
        Occasion occasion;
        Handler<> open;
        bool operator==(const Waiting&) const = default;
    };
    bool IsFree() const;
    bool IsDue(const Waiting&) const;
    void OnGameplayStart();
    void OpenNext();
    void LeaveInPeace();
    void HasOpened(Occasion);

    std::vector<Waiting> waiting;  // the most important first
    Tween untilLessons;
    bool hasLost = false, hasOffered = false;
};
