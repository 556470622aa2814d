// What every journey in the diaries shows, whether it still goes on or came home long ago: where it led, who went, and what it
// brings.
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
    std::vector<Ref<Picture>> allies;       // as many as an expedition may have
    std::vector<Ref<UICampReward>> rewards;  // the first is the camp's experience
    std::string emptySlot{"person"};        // in place of who is still to be found

    FIELDS(UIDiaryEntry, Component, locationText, leaderImage, allies, rewards, emptySlot)

protected:
    void ShowPlace(ExpeditionRank, ExpeditionPlace);
    void ShowLeader(const Ref<HeroData>&);
    void ShowAllies(std::span<const int> indexes);
    void ShowRewards(const ExpeditionReward*);  // none: it is gone
    void ShowFound(const GatherScreenData&);

private:
    void ShowExperience(float);
};
