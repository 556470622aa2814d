// How often the player has tried the level that he stands before, and lost it: one record for each way of playing.
#pragma once
#include <string>

class LevelStats {
public:
    explicit LevelStats(const std::string& mode);  // "normal", or a challenge's name

    bool IsOf(int level) const { return playIndex > 0 && level == currentLevel; }
    int PlayIndex() const { return playIndex; }  // with the present try
    int LoseIndex() const { return loseIndex; }

    void BeginLevel(int level);  // or another try of it
    void UpdateIndexLose();

private:
    void Save() const;

    std::string key;
    int currentLevel = 0, playIndex = 0, loseIndex = 0;
};
