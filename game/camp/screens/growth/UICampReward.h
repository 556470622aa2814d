// A small card for what the camp brings: gathered goods, the reward of a level, the spoils of an expedition. Lists reuse their cards.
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
    bool isSmall = false;  // has room for three digits only

    void Setup(Currency, double amount);
    void Setup(const Reward&);
    void Setup(const ExpeditionRewardData&);
    void SetupCampExp(float amount);
    void SetupSupplies(float amount);

    void Show(float delay = 0);  // pops in
    void Hide();                 // pops out, and then leaves the layout
    void Conceal();              // at once, but keeps its place in the layout, for Show

    /// Prepares `count` concealed cells, and creates those that are missing; the others leave the layout.
    static void Prepare(std::vector<Ref<UICampReward>>& cells, std::size_t count, const Template&, SceneObject& parent);

    /// Fills a card for each kind of goods, from index `first` on; supplies come first.
    static void Fill(const std::vector<Ref<UICampReward>>& cells, std::size_t first, const GatherScreenData&);

    FIELDS(UICampReward, Component, rewardImage, amountText, isSmall)

private:
    void Fill(const std::string& icon, double amount, const char* before = "×");
    Tween animation;
};
