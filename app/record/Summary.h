// Counts what happens in a game, and prints it at the end: --summary. It doesn't influence the game.
#pragma once
#include "engine/object/Ref.h"
#include <map>
#include <string>

class Summary : public Object {
public:
    Summary();
    void Print(double realSeconds) const;

private:
    void PrintRoad() const;
    void PrintEarnings() const;
    static void PrintFighters();
    static void PrintCamp();
    void PrintGoals() const;
    static void PrintStrength();
    static void PrintPurchases();

    int questsDone = 0, upgradesBought = 0, suppliesOpened = 0, cratesOpened = 0, videosWatched = 0, levelsWon = 0, levelsLost = 0, kills = 0, bossesKilled = 0;
    int challengesWon = 0, challengesLost = 0;
    double moneyEarned = 0;
    std::map<std::string, double> earned;  // by currency
    std::string lossesAt, suppliesAt, questsAt, challengesAt;
};
