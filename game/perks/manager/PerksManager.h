// Lets the time of the equipped perks pass while a battle runs, and gives what levels bring for them.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "game/economy/Reward.h"

/// Won with every so many levels, from one on.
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
