// How often the player has tried the level that he is at, and how often he lost it. There is one record for each game mode.
#pragma once
#include <string>

class LevelStats {
public:
    explicit LevelStats(const std::string& mode);  // "normal", or a challenge's name

    bool IsOf(int level) const { return playIndex > 0 && level == currentLevel; }
    int PlayIndex() const { return playIndex; }  // including the present try
    int LoseIndex() const { return loseIndex; }

    void BeginLevel(int level);  // or begins another try
    void UpdateIndexLose();

private:
    void Save() const;

    std::string key;
    int currentLevel = 0, playIndex = 0, loseIndex = 0;
};
