// The advices that the player gets after a lost level.
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/advices/AdviceSO.h"
#include "game/tutorial/advices/AdvicesManager.h"
#include "game/tutorial/advices/UIAdvices.h"
#include "tests/PlayedGame.h"

namespace {

struct Advice : PlayedGame {
    AdvicesManager& manager = *AdvicesManager::Instance();
    AdviceSO always, never, another;
    SharedBool used;

    Advice() {
        used.SetValue(true);
        never.showNotTrigger = Ref(&used);
    }
    using Advices = AdvicesManager::Advices;
    Advices Choose(Advices main, Advices common) {
        manager.mainAdvices = std::move(main);
        manager.commonAdvices = std::move(common);
        return manager.Choose();
    }
};

TEST_F(Advice, TheBestComesFirstAndNothingTwice) {
    Ref a(&always), b(&another), no(&never);
    EXPECT_EQ(Choose({no, a, b, a}, {}), (Advices{a, b}));
    EXPECT_EQ(Choose({a}, {no, b}), (Advices{a, b}));
    EXPECT_EQ(Choose({no}, {b}), Advices{b});
    EXPECT_TRUE(Choose({no}, {no}).empty());
}

TEST_F(Advice, WhoHasFiredAPerkIsNotToldToFireOne) {
    auto& advice = Find<AdviceSO>("FirePerksAdvice");
    advice.condition = nullptr;
    for (bool firesByItself : {false, true}) {
        ThePerks().SetAutoOn(firesByItself);
        TheRun().onLevelStart->Raise();
        EXPECT_EQ(advice.Qualifies(), !firesByItself);
    }
    ThePerks().SetAutoOn(false);
    TheRun().onLevelStart->Raise();
    ThePerks().OnAnyPerkActive.Raise(ThePerks().perks[0]);
    EXPECT_FALSE(advice.Qualifies());
}

TEST_F(Advice, OnlyWhoWasThroughTheTutorialsSeesThem) {
    auto& screen = *TheWorld().FindAll<UIAdvices>(true).front();
    auto lose = [&] { TheRun().onLevelLose->Raise(); };
    Find<KV_Currency>("Money").SetValue(1000);
    lose();
    EXPECT_TRUE(screen.otherwise->IsActiveSelf());
    EXPECT_FALSE(screen.panelAdvices[0]->IsActiveSelf());
    for (auto* tutorial : {"FirstLoss", "Equipment"}) Find<KV_SaveGroup>("TutorialSave").Set(fmt::format("SUBTUTORIAL_SAVE_COMPLETED_{}", tutorial), true);
    lose();
    EXPECT_FALSE(screen.otherwise->IsActiveSelf());
    ASSERT_TRUE(screen.panelAdvices[0]->IsActiveSelf());
    EXPECT_EQ(screen.panelAdvices[0]->FindChild("Text")->Get<Label>()->GetText(), Find<AdviceSO>("RaiseStatsAdvice").TextLocalized.Get());
}

}  // namespace
