// An expedition from its window, as a finger goes through it: who leads, who goes along, what they bring home, and that none of
// it is lost or doubled.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/services/Service.h"
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/LevelFormulas.h"
#include "game/camp/model/WorkersManager.h"
#include "game/camp/screens/people/UIWorker.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/expeditions/ExpeditionShared.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/expeditions/data/ExpeditionVariable.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/expeditions/team/ExpeditionClaim.h"
#include "game/expeditions/team/UIExpedition.h"
#include "game/expeditions/team/UIExpeditionAllies.h"
#include "game/expeditions/team/UIExpeditionLeader.h"
#include "game/expeditions/team/UIExpeditionRequiredAlly.h"
#include "game/expeditions/team/UILeader.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/supplies/SupplyManager.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"
#include "tests/WatchVideo.h"

namespace {

using enum BonusExpeditionType;

// Boots a game, enters a battle and puts the map windows up, so each test can begin with a tap.
// The helpers look managers, windows and expeditions up anew at each call instead of keeping them,
// so they go on working after a test calls Start a second time to play a restart. Taps go through
// the finger, and what they did is then read from the managers.
class TeamTest : public RestartableGame {
protected:
    TeamTest() { Start(); }

    // The fixed seed makes the drawn expeditions repeatable, and the simulated clock decides how
    // much time has passed. Called again with a later time, it plays a player who comes back: from
    // 08:00 to 08:05 an expedition has to be 300 seconds further on.
    void Start(std::string_view time = "2026-01-05T08:00:00") {
        Begin({.seed = 3, .simulated = DateTime::Parse(time)});
        EnterBattle(*game);
        Find<Template>("MapWindows").Instantiate();
        game->Run(0.1);
    }

    template <class T> static bool IsOpen() { return TheWorld().Find<T>()->IsOpen(); }
    static WorkersManager& Workers() { return *WorkersManager::Instance(); }
    // A slot gets another expedition once its old one is paid out. A test that still needs the old
    // one must keep the handle it got before.
    static Saved<Expedition> At(int slot) { return ExpeditionManager::Instance()->GetExpedition(slot); }
    // Takes the first kinds in roster order, so the number of a kind is also the index used for
    // workers and for IndexAllies. A later call with a larger number goes over the earlier kinds
    // again.
    static void Recruit(int kinds) {
        for (int i = 0; i < kinds; ++i) TheAllies().roster->Recruit(TheAllies().roster->allies[i], true);
    }
    void Tap(std::string_view button) const { Finger(*game).Tap(button, 0.1); }
    // Raises the event that opens the window instead of looking for the expedition on the map. The
    // short run afterwards gives the window time to appear before the next tap.
    void Open(int slot) const {
        ByTap([&] { TheExpeditions().openUIExpedition->Raise(At(slot)); });
        game->Run(0.1);
    }
    template <class Window> void TapCard(std::size_t i) const { Finger(*game).Tap(TheWorld().Find<Window>()->Cards()[i]->GetObject(), 0.1); }
    // Finds the card by its worker, not by its position, so a test doesn't depend on how the
    // window sorts its cards. The window must be open and hold a card for this kind.
    void TapAlly(int kind) const {
        auto& cards = TheWorld().Find<UIExpeditionAllies>()->Cards();
        Finger(*game).Tap((*std::ranges::find(cards, Workers().GetWorker(kind), [](auto& card) { return card->Worker(); }))->GetObject(), 0.1);
    }
    /// Sends an expedition on its way with allies of the first two kinds.
    void SendOff(int slot) const {
        Open(slot);
        Tap("Leader");
        TapCard<UIExpeditionLeader>(0);
        Tap("Confirm");
        OpenAllies();
        // IndexAllies has one entry for each place, -1 while it is free, so its size is the number
        // of allies to tap. The caller must have recruited at least that many kinds.
        for (int kind = 0; kind < int(At(slot)->IndexAllies.size()); ++kind) TapAlly(kind);
        Tap("Confirm");
        Tap("Begin");
        Tap("Close");
    }
    // The place decides which window comes: the list of allies, or the window of the required ally
    // if that place is kept for one.
    void OpenAllies(int place = 0) const {
        ByTap([=] { TheWorld().Find<UIExpedition>()->OpenSelectAlly(place); });
        game->Run(0.1);
    }
};

// Each case writes its own reward and allies into the content, pays the expedition out and
// compares three things: what the player gained, what the screen is told to show, and what became
// of the slot.
TEST_F(TeamTest, PaysWhatTheExpeditionAndItsAlliesBring) {
    struct Ally {
        BonusExpeditionType type;
        float percent;
        bool isHisPlace = true;
    };
    struct Case {
        const char* about;
        std::vector<ExpeditionRewardData> rewards;
        std::vector<Ally> allies;
        float exp, money;
        int supplies;
    };
    auto money = [](int amount) { return ExpeditionRewardData{.Amount = amount}; };
    auto supplies = [](int amount) { return ExpeditionRewardData{.RewardType = ExpeditionRewardType::Supply, .Amount = amount}; };
    // Without help 100 experience times 1.5 gives 150, and 100 money times 2 gives 200. An ally of
    // 20 percent makes 150 into 180, and one of 35 percent makes 200 into 270. Supplies stay
    // whole: 10 with 15 and 10 percent would be 12.5 and gives 12, while 2 with 10 percent would
    // be 2.2 and gives 3, since help brings at least one more. For supplies even a Duration bonus
    // counts.
    const Case cases[] = {{"experience", {}, {{CampExp, 20}}, 180, 0, 0},
                          {"a little help finds one more", {supplies(2)}, {{Rewards, 10}}, 165, 0, 3},
                          {"no half supplies", {supplies(10)}, {{SupplyReward, 15}, {SupplyReward, 10}}, 150, 0, 12},
                          {"whoever helps finds supplies", {supplies(10)}, {{Duration, 20}}, 150, 0, 12},
                          {"money", {money(100)}, {{MoneyReward, 25}}, 150, 250, 0},
                          {"not a crumb less", {money(100)}, {{MoneyReward, 35}}, 150, 270, 0},
                          {"not his trade", {money(100)}, {{FoodReward, 25}}, 150, 200, 0},
                          {"nor his place", {money(100), supplies(10)},
                           {{MoneyReward, 25, false}, {CampExp, 20, false}, {SupplyReward, 50, false}}, 150, 200, 10},
                          {"twice the same", {money(100), money(50)}, {}, 150, 300, 0}};
    auto& level = *TheCamp().campLevel;
    auto& twice = Statics<Content>().Make<FormulaIncrement>("Twice");
    auto& half = Statics<Content>().Make<FormulaIncrement>("OneAndAHalf");
    twice.BaseValue = 2;
    half.BaseValue = 1.5f;
    // Without an increment both factors stay the same, even if the experience paid in one case
    // raises the camp's level before the next.
    twice.Increment = half.Increment = 0;
    level.MoneyMultiplier = &twice;
    level.ExpeditionExperienceMultiplier = &half;

    for (auto& [about, rewards, allies, exp, paid, found] : cases) {
        auto expedition = At(0);
        // The expedition holds only a rank and an index into that rank's rewards. Each payout puts
        // another expedition into the slot, so the reward to be overwritten has to be looked up
        // again in every round.
        auto& reward = *ExpeditionManager::Instance()->expeditions.Get(expedition->Rank)->Rewards[expedition->Reward];
        reward.CampExperience = 100;
        reward.Rewards = rewards;
        expedition->IndexAllies.clear();
        for (auto& [type, percent, isHisPlace] : allies) {
            // The first ally of a case is worker 0 in place 0, the second worker 1 in place 1.
            // Their bonuses are overwritten completely, so nothing of an earlier case remains in
            // those who take part.
            int index = int(expedition->IndexAllies.size());
            auto& bonus = *Workers().GetWorker(index)->Bonus;
            bonus.BonusExpeditionType = type;
            bonus.AmountExpedition = percent;
            bonus.ExpeditionCondition = BonusCondition::Specific;
            // The next number in the enum is enough for a wrong place, as it only has to differ
            // from the expedition's own.
            bonus.Places = {isHisPlace ? expedition->Place : ExpeditionPlace(int(expedition->Place) + 1)};
            expedition->IndexAllies.push_back(index);
        }
        // Setting both flags stands in for sending it off and waiting, so no leader and no time
        // are needed.
        expedition->InExpedition = expedition->Completed = true;
        // All cases run in one game and their gains add up, so only the differences to these
        // values can be compared.
        float expBefore = level.EXP();
        double moneyBefore = Owned(Currency::Money);
        int suppliesBefore = SupplyManager::SupplyRewardsAmount();

        GatherScreenData shown = ExpeditionClaim::Pay(*expedition);
        EXPECT_NEAR(level.EXP() - expBefore, exp, 0.1) << about;
        EXPECT_NEAR(shown.Exp, exp, 0.1) << about;
        EXPECT_NEAR(Owned(Currency::Money) - moneyBefore, paid, 0.01) << about;
        EXPECT_FLOAT_EQ(shown.Resources.Get(Currency::Money), paid) << about;
        EXPECT_EQ(SupplyManager::SupplyRewardsAmount() - suppliesBefore, found) << about;
        EXPECT_EQ(shown.Supplies, found) << about;
        EXPECT_TRUE(expedition->Collected) << about;
        // The slot must already hold a new expedition, or the same one could be claimed a second
        // time.
        EXPECT_NE(At(0), expedition) << about;
    }
}

/// Money is counted in kills, and a kill of level 400 pays more than a float can hold.
TEST_F(TeamTest, MoneyOfLateLevelsArrives) {
    // A float ends near 3.4e38, so an income of 1e60 shows at once if any step of the sum goes
    // through one.
    TheHero().incomeMultiplier->SetValue(1e60);
    auto expedition = At(0);
    ExpeditionManager::Instance()->expeditions.Get(expedition->Rank)->Rewards[expedition->Reward]->Rewards = {{.Amount = 100}};
    auto& bonus = *Workers().GetWorker(0)->Bonus;
    bonus.BonusExpeditionType = MoneyReward;
    bonus.AmountExpedition = 50;
    bonus.ExpeditionCondition = BonusCondition::All;
    expedition->IndexAllies = {0};
    expedition->InExpedition = expedition->Completed = true;
    ExpeditionClaim::Pay(*expedition);
    // The reward of 100 with 50 percent more is 150, times 1e60 is 1.5e62, and the game's own
    // settings add the remaining factor of 1.1. Dividing first makes the tolerance a relative one,
    // since an absolute one means nothing at this size.
    EXPECT_NEAR(Owned(Currency::Money) / 1.65e62, 1, 1e-3);
}

/// A player who earns more than any purse holds gets a full one, not nothing.
TEST_F(TeamTest, MoneyBeyondCountingFillsThePurse) {
    // Already 100 times 1e307 is 1e309, beyond the largest double of about 1.8e308, and would
    // become infinity. With two such rewards the sum has to stay at the limit as well, not only
    // each part.
    TheHero().incomeMultiplier->SetValue(1e307);
    auto expedition = At(0);
    ExpeditionManager::Instance()->expeditions.Get(expedition->Rank)->Rewards[expedition->Reward]->Rewards = {{.Amount = 100}, {.Amount = 100}};
    auto& bonus = *Workers().GetWorker(0)->Bonus;
    bonus.BonusExpeditionType = MoneyReward;
    bonus.AmountExpedition = 50;
    bonus.ExpeditionCondition = BonusCondition::All;
    expedition->IndexAllies = {0};
    expedition->InExpedition = expedition->Completed = true;
    ExpeditionClaim::Pay(*expedition);
    EXPECT_EQ(Owned(Currency::Money), std::numeric_limits<double>::max());
}

TEST_F(TeamTest, AWholeExpeditionByFinger) {
    Recruit(3);
    Open(0);
    Tap("Begin");
    EXPECT_EQ(At(0)->State(), ExpeditionState::Available) << "nobody leads it";
    Tap("Close");
    SendOff(0);
    ASSERT_EQ(At(0)->State(), ExpeditionState::InProgress);
    auto place = At(0)->Place;
    // Taken before the restart to be compared after it. The tolerance of 10 seconds below covers
    // the time that the game itself runs in between.
    double seconds = At(0)->RemainingTime().TotalSeconds();

    Start("2026-01-05T08:05:00");  // killed and started again
    EXPECT_NEAR(At(0)->RemainingTime().TotalSeconds(), seconds - 300, 10);
    // The expedition, its ally and its leader have to come back from the save together. Otherwise
    // someone who is away could be sent off again.
    EXPECT_TRUE(Workers().GetSpecifWorker(0)->InExpedition);
    EXPECT_TRUE(Workers().IsLeaderWorking(At(0)->HeroData()));

    Start("2026-01-05T09:00:00");
    game->Run(1);
    ASSERT_EQ(At(0)->State(), ExpeditionState::Completed);
    // A copy, because after collecting, the slot holds another expedition with other rewards.
    auto before = At(0)->ExpeditionReward().Rewards[0];
    double owned = Owned(before.Currency);
    // A second finished expedition lies ready, to show that Collect pays only the one whose window
    // is open.
    Saved<Expedition> others = At(1);
    others->InExpedition = others->Completed = true;
    Open(0);
    // Opening the window of a finished expedition pays nothing yet; only the button does.
    EXPECT_EQ(Owned(before.Currency), owned);
    Tap("Collect");
    EXPECT_FALSE(IsOpen<UIExpedition>());
    EXPECT_FALSE(others->Collected) << "each is received by himself";
    EXPECT_GT(Owned(before.Currency), owned);
    owned = Owned(before.Currency);

    Start("2026-01-05T09:01:00");
    EXPECT_EQ(Owned(before.Currency), owned) << "neither lost";
    EXPECT_NE(At(0)->Place, place) << "nor to be claimed again";
    // The payout has to set both the ally and the leader free, and that must have been saved too.
    EXPECT_FALSE(Workers().GetSpecifWorker(0)->InUse());
    EXPECT_TRUE(Workers().HeroesInUsing().empty());
}

TEST_F(TeamTest, NothingChangesBeforeItIsConfirmed) {
    Recruit(3);
    Open(2);  // two allies
    Tap("Leader");
    TapCard<UIExpeditionLeader>(0);
    Tap("Confirm");
    OpenAllies();
    TapAlly(0);
    Tap("Close");
    // The ally was tapped but the window closed without Confirm, so both places are still free and
    // no worker is in use.
    EXPECT_EQ(At(2)->IndexAllies, (std::vector{-1, -1}));
    EXPECT_TRUE(Workers().WorkersInUsing().empty());

    auto& window = *TheWorld().Find<UIExpeditionAllies>();
    ByTap([&] { window.Show(At(2)); });
    game->Run(0.1);
    TapAlly(0);
    TapAlly(1);
    TapAlly(2);
    // The first two taps filled both places, so the third ally finds none and waits; -1 means that
    // no place is free.
    EXPECT_EQ(window.GetFirstPlaceFree(), -1);
    TapAlly(0);  // the ally's place, which is tapped first
    TapAlly(2);  // the ally who might take it
    Tap("Switch");
    Tap("Confirm");
    // Switch puts ally 2 where ally 0 was, in the first place, and leaves ally 1 in the second.
    EXPECT_EQ(At(2)->IndexAllies, (std::vector{2, 1}));

    ByTap([&] { window.Show(At(2)); });
    game->Run(0.1);
    TapAlly(2);
    Tap("Remove");
    TapAlly(1);
    Tap("Remove");
    TapAlly(1);  // now in the other place
    Tap("Confirm");
    // From {2, 1} the first Remove leaves {-1, 1} and the second {-1, -1}. Ally 1 then takes the
    // first free place, not his old one. Ally 2 must be free again, so only one worker is in use.
    EXPECT_EQ(At(2)->IndexAllies, (std::vector{1, -1}));
    ASSERT_EQ(Workers().WorkersInUsing().size(), 1u);
    EXPECT_EQ(Workers().WorkersInUsing()[0].IndexAlly, 1);
}

// The leader and ally 0 are on their way in slot 0. Their cards can still be tapped in slot 1, but
// the taps choose nobody, and Confirm then leaves the place empty.
TEST_F(TeamTest, WhoIsAwayIsRefused) {
    Recruit(3);
    SendOff(0);
    Open(1);
    Tap("Leader");
    TapCard<UIExpeditionLeader>(0);
    EXPECT_FALSE(TheWorld().Find<UIExpeditionLeader>()->HasLeader());
    Tap("Confirm");
    ByTap([] { TheWorld().Find<UIExpeditionAllies>()->Show(At(1)); });
    game->Run(0.1);
    TapAlly(0);
    Tap("Confirm");
    EXPECT_EQ(At(1)->IndexAllies[0], -1);
}

TEST_F(TeamTest, WhoWasChosenButNotSentOffIsFoundAgain) {
    Open(0);
    Tap("Leader");
    TapCard<UIExpeditionLeader>(0);
    Tap("Confirm");
    Finger(*game).Tap("Close", 0.6);
    Open(1);
    std::string advice = TheWorld().Find<UIExpedition>()->alliesBonusesText->GetText();
    // Confirming a leader binds him to slot 0 although Begin was never tapped. The window of slot
    // 1 therefore has to name the place where he can be found.
    EXPECT_NE(advice.find(GameBoxHelper::GetName(At(0)->Place)), std::string::npos) << advice;
}

TEST_F(TeamTest, APlaceMayBeKeptForOneAlly) {
    auto& content = *ExpeditionManager::Instance()->expeditions.Get(At(2)->Rank);
    // The requirement of the expedition is the key under which its rank names an ally. With an
    // entry there, the first place is kept for ally 1, who isn't among those recruited at first.
    content.AllyData[At(2)->Requirement] = TheAllies().roster->allies[1];
    Recruit(1);
    Open(2);
    auto& window = *TheWorld().Find<UIExpeditionRequiredAlly>();
    OpenAllies();
    ASSERT_TRUE(window.IsOpen());
    EXPECT_FALSE(window.uIWorker->GetObject().IsActive()) << "he has yet to join";
    Tap("Confirm");
    EXPECT_TRUE(window.IsOpen()) << "there is nothing to confirm";
    Tap("Close");
    EXPECT_EQ(At(2)->IndexAllies[0], -1);

    Recruit(3);
    auto& advice = TheWorld().Find<UIExpedition>()->alliesBonusesText;
    auto& kept = *Workers().GetSpecifWorker(1);
    // Makes the required ally busy by hand in a place with a name of its own. The advice is read
    // after the window was closed and opened again, and has to contain that name.
    kept.SetUsing({1, false, true, "Foundry"});
    Workers().StartUseWorker(&kept);
    Finger(*game).Tap("Close", 0.6);
    Open(2);
    EXPECT_NE(advice->GetText().find("Foundry"), std::string::npos) << "where he is";
    Workers().StopUseWorker(&kept);
    OpenAllies();
    Finger(*game).Tap(window.uIWorker->GetObject());
    Tap("Confirm");
    OpenAllies(1);
    TapAlly(1);  // the required ally, whose place can't be changed
    TapAlly(0);
    Tap("Confirm");
    // Tapping ally 1 in the list doesn't move him out of the first place, so ally 0 takes the
    // second.
    EXPECT_EQ(At(2)->IndexAllies, (std::vector{1, 0}));
}

/// The required ally may have been chosen for another place before.
TEST_F(TeamTest, WhoeverIsRequiredGoesOnlyOnce) {
    ExpeditionManager::Instance()->expeditions.Get(At(2)->Rank)->AllyData[At(2)->Requirement] = TheAllies().roster->allies[1];
    Recruit(3);
    Open(2);
    OpenAllies(1);
    TapAlly(1);
    Tap("Confirm");
    OpenAllies();
    Finger(*game).Tap(TheWorld().Find<UIExpeditionRequiredAlly>()->uIWorker->GetObject());
    Tap("Confirm");
    // Ally 1 was first confirmed for the second place. Confirming him for the kept one must empty
    // the other, or he would go twice and count twice among the workers in use.
    EXPECT_EQ(At(2)->IndexAllies, (std::vector{1, -1}));
    EXPECT_EQ(Workers().WorkersInUsing().size(), 1u);
}

TEST_F(TeamTest, AVideoShortensTheExpeditionItWasWatchedFor) {
    TheRun().currentLevel->SetValue(30);
    Recruit(3);
    SendOff(2);
    Open(2);
    double seconds = At(2)->RemainingTime().TotalSeconds();
    // The video takes 3 seconds, long enough to close this window and open another expedition
    // before it ends. The 1800 seconds must still be taken off the one for which Shorten was
    // tapped.
    Services::Script({.to = "ads.show", .delaySeconds = 3, .times = 1});
    Finger(*game).Tap("Shorten", 0.1);
    TheWorld().Find<UIExpedition>()->Close();
    Open(0);
    WatchVideo(*game);
    EXPECT_NEAR(At(2)->RemainingTime().TotalSeconds(), seconds - 1800, 30);
    EXPECT_EQ(At(2)->RVUseds, 1);
    EXPECT_EQ(At(0)->RVUseds, 0);
}

/// A second later nothing would be left to be shortened, and the coupon gone.
TEST_F(TeamTest, NobodyPaysToShortenWhatIsOver) {
    Recruit(3);
    SendOff(0);
    Open(0);
    for (int i = 0; i < 5; ++i) {  // whenever the manager looks
        At(0)->Completed = false;
        // Moves the start so that 0.15 seconds remain, and the run of 0.2 seconds then passes the
        // end by 0.05. Five rounds meet the manager at different moments of its own rhythm, and
        // each time the button must be gone as soon as the expedition is over.
        At(0)->StartExpeditionTime = InternetTimeHelper::TimeNow() - At(0)->Duration().GetTimeSpan() + TimeSpan::FromSeconds(0.15);
        game->Run(0.2);
        EXPECT_EQ(At(0)->State(), ExpeditionState::Completed);
        EXPECT_FALSE(TheWorld().Find<UIExpedition>()->removeMinutesButton->GetObject().IsActive());
    }
}

}  // namespace
