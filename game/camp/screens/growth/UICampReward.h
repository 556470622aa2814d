// A small card for what the camp brings: gathered goods, the reward of a level, the spoils of an expedition. Lists keep their
// cards and fill them anew.
#pragma once
#include "engine/data/Template.h"
#include "engine/time/Tween.h"
#include <vector>

class Label;
class Picture;
enum class Currency;
struct ExpeditionRewardData;
struct GatherScreenData;
struct Reward;

class UICampReward : public Component {
public:
    Needed<Picture> rewardImage;
    Needed<Label> amountText;
    bool isSmall = false;  // with room for three digits

    void Setup(Currency, double amount);
    void Setup(const Reward&);
    void Setup(const ExpeditionRewardData&);
    void SetupCampExp(float amount);
    void SetupSupplies(float amount);

    void Show(float delay = 0);  // pops in
    void Hide();                 // pops out, and then takes no room
    void Conceal();              // at once, but keeps its place for Show

    /// Makes as many cells as are wanted, concealed; the others take no room.
    static void Prepare(std::vector<Ref<UICampReward>>& cells, std::size_t count, const Template&, SceneObject& parent);

    /// A card for each kind of what was found, from that one on; supplies come first.
    static void Fill(const std::vector<Ref<UICampReward>>& cells, std::size_t first, const GatherScreenData&);

    FIELDS(UICampReward, Component, rewardImage, amountText, isSmall)

private:
    void Fill(const std::string& icon, double amount, const char* before = "×");
    Tween animation;
};
