// Recruiting as a player does it: paid first, then shown one list after the other; and the popup of a single ally.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AllyDamageCalculation.h"
#include "game/allies/roster/BenchManager.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/screens/UIAlliesRecruit.h"
#include "game/allies/screens/UIAlliesCollection.h"
#include "game/allies/screens/UIAllyPopup.h"
#include "game/allies/screens/UIRecruitAlly.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/equipment/UIPopupProperties.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/Find.h"
#include "tests/Finger.h"
#include "tests/Owned.h"

namespace {

class RecruitTest : public testing::Test {
protected:
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    AlliesManager& roster = *TheAllies().roster;
    UIAlliesRecruit* window = nullptr;

    void SetUp() override {
        EnterBattle(game);
        window = TheWorld().Find<UIAlliesRecruit>(true);
    }
    void Tap(std::string_view button, double seconds = 3) { Finger(game).Tap(button, seconds); }
    Ref<AllyRecruitData> Offer(std::string_view name) { return Statics<Content>().Find<AllyRecruitData>(name); }
    std::vector<std::string> GetShown() const {
        std::vector<std::string> names;
        for (auto& card : window->cards)
            if (card->GetObject().IsActive()) names.push_back(card->nameText->GetText());
        return names;
    }
};

TEST_F(RecruitTest, WhoComesLaterWaitsForHisTurn) {
    for (int i = 0; i < 12; ++i) roster.Recruit(roster.allies[0], true);
    DropAllies many;
    for (int i = 0; i < 12; ++i) many.Allies.push_back(roster.allies[i]);
    TheAllies().showDropAllies->Raise(many);
    ASSERT_TRUE(RunUntil(game, [&] { return GetShown().size() == window->cards.size(); }));
    roster.ranks[3].SecondAccumulation.CollectReward();  // while the player looks at them, and his bench is full
    Tap("Collect");
    EXPECT_EQ(GetShown(), (std::vector{roster.allies[10]->Name, roster.allies[11]->Name}));
    Tap("Collect");
    ASSERT_EQ(GetShown().size(), 1u);
    EXPECT_EQ(GetShown()[0], roster.GetAllyData(*roster.AlliesStorage().back())->Name);
    EXPECT_EQ(roster.GetAllyData(*roster.AlliesStorage().back())->Rarity, AllyRarity::Epic);
    Tap("Collect");
    EXPECT_FALSE(window->IsOpen());
    TheAllies().showDropAllies->Raise(many);
    Tap("Collect", 0.1);
    window->Close();
    many.Allies.resize(1);
    TheAllies().showDropAllies->Raise(many);
    game.Run(3);
    EXPECT_EQ(GetShown(), std::vector{roster.allies[0]->Name}) << "whoever left doesn't see the rest of them later";
}

TEST_F(RecruitTest, TheFirstTenAreFreeAndTheNextOnesArePaidFirst) {
    auto radios = GameBoxHelper::GetCurrency(Currency::Radio);
    Offer("RecruitTen")->Buy("test", "", {});
    EXPECT_TRUE(RunUntil(game, [&] { return GetShown().size() == 10u; }));
    Tap("Collect");
    EXPECT_EQ(roster.AmountRecruited(), 10);
    for (auto* button : TheWorld().FindAll<UIRecruitAlly>())
        if (button->allyRecruitData == Offer("RecruitTen")) EXPECT_EQ(button->priceText->GetText(), "No room") << "it says why it is grey";

    TheAllies().bench->AddRow();
    radios->Earn(1);
    Offer("RecruitOne")->Buy("test", "", {});
    EXPECT_EQ(radios->Value(), 0);
    EXPECT_EQ(roster.AmountRecruited(), 11);
    Tap("AgainOne");
    EXPECT_EQ(roster.AmountRecruited(), 11) << "he has nothing to pay with";
    EXPECT_EQ(GetShown().size(), 1u) << "and what he has is still before him";
    radios->Earn(1);
    Tap("AgainOne");
    EXPECT_EQ(radios->Value(), 0);
    EXPECT_EQ(roster.AmountRecruited(), 12);
    GameBoxHelper::GetCurrency(Currency::Ingot)->SetValue(60);
    Tap("AgainOne");
    EXPECT_EQ(roster.AmountRecruited(), 13) << "without radios it costs ingots";
}

TEST_F(RecruitTest, WhoGotAnAllyBeforeTheFirstTenSeesThemAtOnce) {
    GameBoxHelper::GetCurrency(Currency::Radio)->Earn(9);
    roster.ranks[3].SecondAccumulation.CollectReward();
    Tap("AgainTen");
    EXPECT_EQ(GetShown().size(), 10u);
    EXPECT_EQ(roster.AmountRecruited(), 11);
    EXPECT_EQ(Owned(Currency::Radio), 9);
}

TEST_F(RecruitTest, AutomaticGoesOnUntilTheMoneyOrThePlacesEnd) {
    for (int i = 0; i < 7; ++i) roster.Recruit(roster.allies[0], true);
    roster.recruitsTutorial->SetValue(false);
    GameBoxHelper::GetCurrency(Currency::Radio)->Earn(4);
    GameBoxHelper::GetCurrency(Currency::Ingot)->Earn(1000);
    Offer("RecruitOne")->Buy("test", "", {});
    Finger(game).Tap(window->automatically->GetObject());
    Tap("AgainOne", 15);
    EXPECT_EQ(roster.AmountRecruited(), 11) << "four radios; the ingots are left alone";
    EXPECT_EQ(Ingots(), 1000);
    Tap("Collect");
    EXPECT_FALSE(window->IsOpen());
}

TEST_F(RecruitTest, WhoHurriesThroughHisRadiosPaysNoIngots) {
    roster.recruitsTutorial->SetValue(false);
    GameBoxHelper::GetCurrency(Currency::Radio)->Earn(3);
    GameBoxHelper::GetCurrency(Currency::Ingot)->SetValue(1000);
    Offer("RecruitOne")->Buy("test", "", {});
    SceneObject& again = window->recruitAnotherX1->GetObject();
    const Vector2 place = Finger(game).PlaceOf(again);
    auto tap = [&] { Hand::Get().TapAt(place); game.Run(0.12); };
    for (int taps = 0; taps < 200 && !(roster.AmountRecruited() == 3 && again.IsActive()); ++taps) tap();
    tap();
    tap();
    game.Run(3);
    EXPECT_EQ(roster.AmountRecruited(), 3);
    EXPECT_EQ(Ingots(), 1000);
}

TEST_F(RecruitTest, AfterAMergeThePopupIsAboutTheOneWhoStayed) {
    for (int i = 0; i < 3; ++i) roster.Recruit(roster.allies[0], true);
    SavedAlly placed = roster.AlliesStorage()[0];
    roster.PutAllyInSlot(placed, 0);
    auto* popup = TheWorld().Find<UIAllyPopup>(true);
    ByTap([&] { popup->Show({roster.AlliesStorage()[0], roster.allies[0]}); });
    Finger(game).Tap(popup->buttonUpgrade->GetObject());  // the placed one stays, and the one that was shown is used up
    EXPECT_EQ(placed->Tier, 2);
    EXPECT_EQ(popup->tierText->GetText(), "Tier 2");
    popup->OnClickUpgrade();
    EXPECT_EQ(roster.AlliesStorage().size(), 1u) << "nobody else was lost";
}

TEST_F(RecruitTest, TheCollectionShowsAlsoWhomNobodyHas) {
    ByTap([] { Find<SharedVoidEvent>("OpenAlliesCollection").Raise(); });
    game.Run(1);
    Finger(game).Tap(TheWorld().Find<UIAllyCollection>()->GetObject());
    auto* popup = TheWorld().Find<UIAllyPopup>();
    ASSERT_TRUE(popup->IsOpen());
    EXPECT_EQ(popup->allyNameText->GetText(), "Ladle");
    EXPECT_TRUE(popup->foundText->GetObject().IsActive());
    EXPECT_FALSE(popup->choices->IsActive()) << "he isn't his";
}

TEST_F(RecruitTest, WhoOpensTheNextOneAtOnceSeesNobodyFlyOverHim) {
    roster.Recruit(roster.allies[0], true);
    auto* popup = TheWorld().Find<UIAllyPopup>(true);
    UIPopupAllyData asked{roster.AlliesStorage()[0], roster.allies[0], &popup->GetObject()};
    ByTap([&] { popup->Show(asked); });
    popup->Close();
    EXPECT_TRUE(popup->allyImageAnimation->IsActive()) << "he flies back to his card";
    ByTap([&] { popup->Show(asked); });
    EXPECT_FALSE(popup->allyImageAnimation->IsActive());
}

TEST_F(RecruitTest, ThePelletsOfAnAllyShareHisHit) {
    auto spanner = std::ranges::find(roster.allies, "Spanner", [](auto& kind) { return kind->name; });
    ASSERT_NE(spanner, roster.allies.end());
    roster.Recruit(*spanner, true);
    TheHero().heroDamage->SetValue(1000);
    auto* popup = TheWorld().Find<UIAllyPopup>(true);
    ByTap([&] { popup->Show({roster.AlliesStorage()[0], *spanner}); });
    game.Run(1);
    Tap("Property1");
    double hit = double(roster.allyDamageCalculation->GetAllyDamageOnHit(*roster.AlliesStorage()[0]));
    auto each = KV_KiloFormat::FormatNumber(hit / (*spanner)->Weapon->AmountBullet);
    EXPECT_EQ(popup->uIPopupProperties->stats->GetText(), fmt::format("4 pellets, {} damage each", each));
}

}  // namespace
