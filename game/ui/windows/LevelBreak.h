// The moment between two levels: the next one stands there, and nobody has moved yet. Whatever comes by itself comes then, one after
// the other, and never over a fight.
//   LevelBreak::Ask(Occasion::Gift, {this, &UIWindow::Open});
#pragma once
#include "engine/time/Routine.h"
#include "game/core/pools/Singleton.h"

/// Why something comes by itself: the first of these has the first turn.
enum class Occasion {
    Gift,      // what is his already
    News,
    Question,  // for stars or a permission
    Help,      // for a coupon or a video
    Offer      // of the store, or of tasks for ingots
};
NAMES(Occasion, Gift, News, Question, Help, Offer)

class LevelBreak : public Singleton<LevelBreak> {
public:
    float delay = 1;  // true seconds: he sees where he is first, and who came by a reminder what it spoke of

    /// Without a battle there are no breaks. Whoever then opens nothing leaves the moment to the next in the row.
    static void Ask(Occasion, const Handler<>& open);
    /// Nothing comes over a lesson, a challenge, another window or the end of a level.
    static bool IsFree();

    FIELDS(LevelBreak, Component, delay)

protected:
    void OnFirstFrame() override;

private:
    struct Waiting {
        Occasion occasion;
        Handler<> open;
        bool operator==(const Waiting&) const = default;
    };
    bool HasNext() const;
    Routine OpenAll();

    std::vector<Waiting> waiting;
};
