// The condition that opens a feature to the player: a level, a quest, a tutorial, a purchase, a challenge won, or
// several of them. Data writes
//   "opens": {"level": 12}    {"quest": 3}    {"purchase": "@PassEnabled"}    {"challenge": "BossRush", "difficulty": 1, "text": "hero.SecondLocked"}
// The widget "Lock" shows it. A lock that saves that it has opened is a LockAny. Code that waits for a gate to
// open does so in one line:
//   void Pass::Initialize() { if (gate.Await({this, &Pass::Initialize})) Begin(); }
#pragma once
#include "engine/text/Texts.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/progression/types.h"

struct Gate {
    KV_SharedIntReference level, quest;  // opens from this one on; 0: not asked for
    std::string tutorial;                // the name of a tutorial that the player must have completed
    Ref<SharedBool> purchase;            // true once the player has bought it
    ChallengeType challenge{};
    int difficulty = 0;                  // the player must have won the challenge at this difficulty or above; 0: not asked for
    TextWith<1, 0> text;                 // replaces the usual sentence; {0} is the level, the quest or the difficulty
    LocalizedString purchaseText;        // replaces it where only the purchase is missing

    bool IsOpen() const { return HasLevel() && HasQuest() && HasLearnt() && HasWon() && IsBought(); }
    std::string GetText() const;  // what the player lacks: "Opens at level 12"; nothing once it is open
    void Warn() const;            // shows that text as a short warning
    void Watch(const Handler<>& changed) const { Listen(changed, true); }  // calls `changed` whenever the gate may have opened
    /// True if the gate is open. Else `again` is called whenever that may have changed.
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
