// How far a node of a hero's tree is trained, as it is saved. A level that runs goes on while the game is closed.
#pragma once
#include "engine/time/DateTime.h"
#include "game/hero/training/HeroTreeNode.h"

struct HeroNodeTraining {
    static constexpr int mostReductions = 4;  // of one level

    std::string ID;
    int AmountPurchased = 0, TrainedAmount = 0;  // levels begun, levels finished
    int RemovedMinutes = 0;    // of the level that runs
    bool Training = false;
    std::string LongDateTime;  // when it began, in ticks of the trusted clock
    int RVUsed = 0;            // how often it was shortened
    bool EndsFree = false;     // whenever he likes: the first one teaches that
    FIELDS(HeroNodeTraining, NoBase, ID, AmountPurchased, TrainedAmount, RemovedMinutes, Training, LongDateTime, RVUsed, EndsFree)

    /// What its node asks for: not saved, so that designers can change it.
    void Initialize(const HeroTreeNode&);

    float GetTrainingTime() const;  // minutes of the present level, with what skills take away
    int GetFoodCost() const;  // its price, likewise
    float RemainingTrainingTime() const;  // minutes
    DateTime StartTrainingTime() const;
    bool InCooldown() const { return RVUsed >= mostReductions; }
    bool IsOver() const;

    /// What was saved may be impossible; then this says true. A level that a wrong clock began is over.
    bool Mend();
    void Begin();
    void End();

private:
    float GetPassedMinutes() const;

    std::vector<KV_Time> timeToTraining;
    std::vector<int> foodCost;
};
