// What is paid keeps its worth: the same reward buys as much from the first week to the sixth month, and ingots never make more ingots.
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingResourceProduction.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/crates/CrateConfiguration.h"
#include "game/economy/rewards/Worth.h"
#include "game/hero/training/HeroTree.h"
#include "game/level/hud/ButtonMultiplierData.h"
#include "game/level/run/LevelConfiguration.h"
#include "game/perks/data/PerkProgressionSO.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/progression/ladder/PerseveranceSteps.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/sidegames/slots/SM_Reward.h"
#include "game/sidegames/wheel/WOF_Slices.h"
#include "game/store/catalogue/ItemStoreNoIAP.h"
#include "tests/TemplateTest.h"

namespace {

class WorthTest : public TemplateTest {
protected:
    void ComeTo(int level) { TheRun().currentLevel->SetValue(level); }
};

/// A way to turn so much of one currency into so much of another, as often as the player likes.
struct Way {
    std::string what;
    Currency from;
    double paid;
    Currency to;
    double brought;
};

class Ways {
public:
    Ways(Content& content) : content(content) {
        FindStore();
        FindCoupons();
        FindChances();
    }

    /// The most ingots that can come back for one ingot, and on which ways.
    std::pair<double, std::string> FindBestWayBack() const { return Walk(Currency::Ingot, 1, "", 0); }

    std::vector<Way> all;

private:
    static constexpr int longest = 4;

    std::pair<double, std::string> Walk(Currency at, double has, const std::string& path, int steps) const {
        std::pair<double, std::string> best{0, ""};
        if (steps > 0 && at == Currency::Ingot) return {has, path};
        if (steps == longest) return best;
        for (auto& way : all)
            if (way.from == at) best = std::max(best, Walk(way.to, has * way.brought / way.paid, path + " > " + way.what, steps + 1));
        return best;
    }
    void Add(std::string what, Currency from, double paid, Currency to, double amount) {
        all.push_back({std::move(what), from, paid, to, Worth::Today(to, amount)});
    }
    void ForCoupon(std::string what, Currency to, double amount) { Add(std::move(what), Currency::Coupon, 1, to, amount); }
    void ForCoupon(std::string what, const Reward& reward, double share = 1) {
        if (reward.RewardType == RewardType::Currency) ForCoupon(std::move(what), reward.Currency, reward.Amount * share);
    }

    void FindStore() {
        for (auto* item : content.All<ItemStoreNoIAP>())
            if (item->TypeItem != StoreTypeItem::Currency) continue;
            else if (item->RV) ForCoupon(item->name, item->ItemCurrency, item->Amount);
            else if (item->Price.GetValue() > 0) Add(item->name, item->Currency, item->Price.GetValue(), item->ItemCurrency, item->Amount);
    }
    void FindCoupons() {
        for (auto* crate : content.All<CrateType>())
            if (!crate->FreeRV) ForCoupon(crate->name, crate->Currency->Kind, crate->Amount * (crate->RVMultiplier - 1));
        for (auto* step : content.All<PerseveranceSteps>())
            if (step->Action == PerseveranceSteps::ActionType::RV) ForCoupon(step->name, step->Currency, step->Amount);
        for (auto* missions : content.All<KV_MissionsManagerSO>()) {
            ForCoupon(missions->name, missions->hardReward);
            for (auto& step : missions->missionAccumulations) if (step.RV) ForCoupon(missions->name, step.Reward);
        }
        for (auto* challenge : content.All<ChallengeConfiguration>()) {  // to enter it, or to double its award
            if (challenge->BaseAward.Currency == Currency::Money) continue;
            for (int difficulty = challenge->MinDifficulty; difficulty <= challenge->MaxDifficulty; ++difficulty)
                ForCoupon(challenge->name, challenge->BaseAward.Currency, challenge->Formula->GetValue(difficulty));
        }
        int factor = content.Find<ButtonMultiplierData>("AwardFactors")->multiplierConfigs.front().Multiplier;
        for (auto* level : content.All<LevelConfiguration>())  // those that come again and again
            if (level->name > "Level24") ForCoupon(level->name, level->SurvivedAward.Currency, level->SurvivedAward.Value * (factor - 1));
        for (auto* building : content.All<BuildingData>())  // half an hour's production, with all that adds to it
            if (auto& made = building->ResourceProduction; made && building->AffectedByBoost && !made->CountedInKills)
                ForCoupon(building->name, made->Resource, made->GetProduction(building->MaxLevel, 4.3f) * 1800);
    }
    void FindChances() {
        for (auto* wheel : content.All<WOF_Slices>()) {
            float sum = 0;
            for (auto& slice : wheel->Slices) sum += slice.Probability;
            for (auto& slice : wheel->Slices) ForCoupon(wheel->name, slice.Reward, slice.Probability / sum);
        }
        auto pictures = content.All<SM_Reward>();
        for (auto* picture : pictures) ForCoupon(picture->name, picture->twoThirdsReward, 1. / double(pictures.size()));
    }

    Content& content;
};

TEST_F(WorthTest, IngotsNeverMakeMoreIngots) {
    for (int level : {50, 700, 4000}) {
        ComeTo(level);
        auto [back, path] = Ways(content).FindBestWayBack();
        EXPECT_GT(back, 0) << "the search finds no way at all";
        EXPECT_LT(back, 1) << "from level " << level << " on one ingot brings " << back << ":" << path;
    }
}

/// Compares the food and material of a day's missions with the price of a training and of a perk's level, early and late in the game.
TEST_F(WorthTest, RewardsBuyAsMuchInTheSixthMonth) {
    auto& missions = content.Find<KV_MissionsManagerSO>("DailyMissions")->missionAccumulations;
    auto& training = content.Find<HeroTree>("WalkerTree")->nodes;
    auto* perks = content.Find<PerkProgressionSO>("UncommonPerks");
    struct Age { int level, food, perkLevel; };
    auto& last = training.back().FoodCoast;
    for (auto& age : {Age{180, training[6].FoodCoast[0], 6}, Age{700, last[15], 13}, Age{1300, last[60], 27}, Age{2700, last[99], 62}}) {
        ComeTo(age.level);
        double food = Worth::Today(missions[0].Reward) / age.food, material = Worth::Today(missions[1].Reward) / perks->GetAmountMaterial(age.perkLevel);
        EXPECT_GT(food, 0.1) << "of a training, on level " << age.level;
        EXPECT_GT(material, 0.2) << "of a perk's level, on level " << age.level;
        EXPECT_LT(std::max(food, material), 3) << "nobody needs the camp, on level " << age.level;
    }
}

TEST_F(WorthTest, ALargePackOfRadiosIsNeverTheDearerOne) {
    auto &few = *content.Find<ItemStoreNoIAP>("BuyRadios"), &many = *content.Find<ItemStoreNoIAP>("BuyManyRadios");
    for (int level = 0; level < 4000; level += 10) {
        ComeTo(level);
        EXPECT_GE(many.Today() * few.Price.GetValue(), few.Today() * many.Price.GetValue()) << "on level " << level;
    }
}

TEST_F(WorthTest, SamplesAreNeitherSoldNorPaidOnceTheCampIsComplete) {
    Reward samples{.Currency = Currency::Lab, .Amount = 60};
    auto* tile = content.Find<ItemStoreNoIAP>("BuyLab");
    EXPECT_TRUE(samples.PaidIn() == Currency::Lab && Worth::Today(samples) == 60 && tile->CanPurchase());
    for (auto* building : content.All<BuildingData>()) building->MaxLevel = 0;
    EXPECT_EQ(samples.PaidIn(), Currency::Material);
    EXPECT_EQ(samples.GetIcon(), "Material");
    EXPECT_EQ(Worth::Today(samples), 120);
    EXPECT_FALSE(tile->CanPurchase());
}

}  // namespace
