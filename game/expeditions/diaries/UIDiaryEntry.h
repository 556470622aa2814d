// Base class of an expedition's entry in the diaries, whether it is current or past: shows its city, its team and its rewards.
#pragma once
#include "engine/object/Component.h"
#include <span>
#include <vector>

class ExpeditionReward;
class HeroData;
class Label;
class Picture;
class UICampReward;
struct GatherScreenData;
enum class ExpeditionPlace;
enum class ExpeditionRank;

class UIDiaryEntry : public Component {
public:
    Needed<Label> locationText;
    Needed<Picture> leaderImage;
    std::vector<Ref<Picture>> allies;       // as many as an expedition can have
    std::vector<Ref<UICampReward>> rewards;  // the first is the camp's experience
    std::string emptySlot{"person"};        // the icon of a place in the team that is still free

    FIELDS(UIDiaryEntry, Component, locationText, leaderImage, allies, rewards, emptySlot)

protected:
    void ShowPlace(ExpeditionRank, ExpeditionPlace);
    void ShowLeader(const Ref<HeroData>&);
    void ShowAllies(std::span<const int> indexes);
    void ShowRewards(const ExpeditionReward*);  // null: the reward no longer exists
    void ShowFound(const GatherScreenData&);

private:
    void ShowExperience(float);
};
