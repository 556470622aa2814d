// How far a node of a hero's tree is trained, as it is saved. A level in training goes on while the game is closed.
#pragma once
#include "engine/time/DateTime.h"
#include "game/hero/training/HeroTreeNode.h"

struct HeroNodeTraining {
    static constexpr int mostReductions = 4;  // how often the training of one level can be shortened

    std::string ID;
    int AmountPurchased = 0, TrainedAmount = 0;  // levels begun, levels finished
    int RemovedMinutes = 0;    // by which the present level was shortened
    bool Training = false;
    std::string LongDateTime;  // when it began, in ticks of the trusted clock
    int RVUsed = 0;            // how often it was shortened
    bool EndsFree = false;     // the player may end it at once for nothing: his first training teaches that
    FIELDS(HeroNodeTraining, NoBase, ID, AmountPurchased, TrainedAmount, RemovedMinutes, Training, LongDateTime, RVUsed, EndsFree)

    /// Takes times and prices from the node. They aren't saved, so that designers can change them.
    void Initialize(const HeroTreeNode&);

    float GetTrainingTime() const;  // minutes that the present level takes, less what skills save
    int GetFoodCost() const;  // its price, less what skills save
    float RemainingTrainingTime() const;  // minutes
    DateTime StartTrainingTime() const;
    bool InCooldown() const { return RVUsed >= mostReductions; }
    bool IsOver() const;

    /// Corrects saved values that are impossible, and returns whether there were any. A level that began under a wrong clock is over.
    bool Mend();
    void Begin();
    void End();

private:
    float GetPassedMinutes() const;

    std::vector<KV_Time> timeToTraining;
    std::vector<int> foodCost;
};
