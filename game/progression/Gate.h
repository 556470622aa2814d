// Until when something stays closed to the player: a level, a quest, a lesson, a purchase, a challenge won, or several of them. Data writes
//   "opens": {"level": 12}    {"quest": 3}    {"purchase": "@HasSeasonPass"}    {"challenge": "BossRush", "difficulty": 1, "text": "hero.SecondLocked"}
// The widget "Lock" shows it; a lock that stays open once it has opened is a LockAny. What begins with it asks in one line:
//   void Pass::Initialize() { if (gate.Await({this, &Pass::Initialize})) Begin(); }
#pragma once
#include "engine/text/Texts.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/progression/types.h"

struct Gate {
    KV_SharedIntReference level, quest;  // from that one on; 0: from the beginning
    std::string tutorial;                // the name of one that he has completed
    Ref<SharedBool> purchase;            // true since it was bought
    ChallengeType challenge{};
    int difficulty = 0;                  // won in that challenge, at least
    TextWith<1, 0> text;                 // in place of the usual sentence; {0} is the level, the quest or the difficulty
    LocalizedString purchaseText;        // the same where only the purchase is missing

    bool IsOpen() const { return HasLevel() && HasQuest() && HasLearnt() && HasWon() && IsBought(); }
    std::string GetText() const;  // what the player lacks: "Opens at level 12"; nothing once it is open
    void Warn() const;            // tells him so in passing
    void Watch(const Handler<>& changed) const { Listen(changed, true); }  // called whenever it may have opened
    /// True once it is open. Until then it calls again whenever that may have changed.
    bool Await(const Handler<>& again) const;

    void FindMistakes(Mistakes&) const;
    FIELDS(Gate, NoBase, level, quest, tutorial, purchase, challenge, difficulty, text, purchaseText)

private:
    bool HasLevel() const;
    bool HasQuest() const;
    bool HasLearnt() const;
    bool HasWon() const;
    bool IsBought() const { return !purchase || purchase->GetValue(); }
    void Listen(const Handler<>& changed, bool isOn) const;
    std::string Say(const TextWith<1, 0>& usual, int number) const;
};
