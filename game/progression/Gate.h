// Until when something stays closed to the player: a level, a quest, a purchase, or several of them. Data writes
//   "opens": {"level": 12}    {"quest": 3}    {"purchase": "@HasSeasonPass"}    {"level": 5, "text": "hero.SecondLocked"}
// The widget "Lock" shows it; a lock that stays open once it has opened is a LockAny.
#pragma once
#include "engine/text/Texts.h"
#include "game/core/events/KV_SharedReference.h"

struct Gate {
    KV_SharedIntReference level, quest;  // from that one on; 0: from the beginning
    Ref<SharedBool> purchase;            // true since it was bought
    TextWith<1, 0> text;             // in place of the usual sentence; {0} is the level or the quest
    LocalizedString purchaseText;        // the same where only the purchase is missing

    bool IsOpen() const { return HasLevel() && HasQuest() && IsBought(); }
    std::string GetText() const;  // what the player lacks: "Opens at level 12"; nothing once it is open
    void Warn() const;            // tells him so in passing
    void Watch(const Handler<>&) const;  // called whenever it may have opened

    void FindMistakes(Mistakes&) const;
    FIELDS(Gate, NoBase, level, quest, purchase, text, purchaseText)

private:
    bool HasLevel() const;
    bool HasQuest() const;
    bool IsBought() const { return !purchase || purchase->GetValue(); }
    std::string Say(const TextWith<1, 0>& usual, int number) const;
};
