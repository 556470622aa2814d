// Advances the equipped perks' timers while a battle runs, readies them for each level, and gives the player perk crates and
// materials for levels that he wins.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "game/economy/Reward.h"

/// A reward for winning a level: first for `level`, then after every so many more.
struct LevelGift {
    int level = 1, every = 1;
    Reward reward;
    FIELDS(LevelGift, NoBase, level, every, reward)
};

class PerksManager : public Component {
public:
    std::vector<LevelGift> gifts;
    LocalizedString newCrate;

    FIELDS(PerksManager, Component, gifts, newCrate)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void ReadyAll();
    void GiveGifts();
    void Introduce(const Reward&);
    Vector3 GetHeroOnScreen() const;
    Interval check = Interval::FromNowOn(1);
};
