// Challenges: what an entry costs, what a win opens and pays, and that the road waits where the player left it.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Service.h"
#include "engine/system/Application.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Element.h"
#include "game/camp/model/BuildingResourceProduction.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/economy/Reward.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/GameSpeed.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/skills/PassiveSkills.h"
#include "game/level/bank/BankDoor.h"
#include "game/level/earnings/HelperIncomeKillZombie.h"
#include "game/level/earnings/SkillMoney.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/level/hud/HUBButton.h"
#include "game/level/run/LevelMultiplierManager.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/challenges/UIChallenge.h"
#include "game/progression/challenges/UIEndChallengePanel.h"
#include "game/progression/challenges/UIChallenges.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "tests/ByTap.h"
#include "tests/EnterChallenge.h"
#include "tests/OpenPage.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"
#include "tests/WatchVideo.h"

namespace {

// Plays challenges in a started game and checks their keys, prices, awards and the way back to the
// level. Each test begins in battle with the boss rush and the bank storm at hand, and may call
// Start again to end the game and return to the same saved data hours later. A test that needs a
// real fight uses Win, which strikes down whatever stands in the way; others raise the win or loss
// event themselves and look only at what follows. Waiting is done by running the game, since
// panels, videos and deliveries take time in it.
class ChallengesTest : public RestartableGame {
protected:
    ChallengeConfiguration *rush = nullptr, *bank = nullptr;

    void SetUp() override { Start(0); }

    // Also serves as a restart in the middle of a test. Both configurations are looked up again
    // because they belong to the running game; other references that a test took before must not
    // be used after this call.
    void Start(double hoursLater) {
        Begin({.seed = 5, .away = TimeSpan::FromHours(hoursLater)});
        EnterBattle(*game, {.hasLessons = true});
        rush = &Find<ChallengeConfiguration>("BossRushChallenge");
        bank = &Find<ChallengeConfiguration>("BankStormChallenge");
    }
    static KV_GameState State() { return TheRun().gameState->GetValue(); }

    // Hits everyone who is there at this moment, with far more damage than anyone can bear. Those
    // who appear later need another call, which is why it is used in loops.
    template <class Target> static void Strike() {
        for (auto* one : TheWorld().FindAll<Target>())
            if (!one->Died()) one->damageController->HitDamage({DamageOrigin::Protagonist, 1e90, false});
    }
    void Win(ChallengeConfiguration& challenge) {
        for (int i = 0; i < 60; ++i) UpgradeManager::ForceUpgrade(UpgradeType::Health);  // giants take their time to fall
        EnterChallenge(*game, challenge);
        // Ends as soon as the challenge is over, and after 500 * 0.5 = 250 seconds of play at the
        // latest, so a fight that hangs fails instead of running forever.
        for (int i = 0; i < 500 && TheBattle().challengeMode->GetValue(); ++i) {
            Strike<EnemyController>();
            Strike<BankDoor>();
            game->Run(0.5);
        }
        // A failed ASSERT leaves only this helper, not the test that called it, so the test's own
        // checks still run and may fail as well.
        ASSERT_EQ(State(), KV_GameState::GameOver);
    }
};

/// A free perk slot leads to a page in a challenge, too, though there is no tab bar.
TEST_F(ChallengesTest, TheBackKeyLeavesAPageAlsoInAChallenge) {
    Finger::SkipTutorials();
    EnterChallenge(*game, *rush);
    auto& perks = Find<TabData>("PerksTab");
    // Opens all locks, so that the page can't stay shut for want of a level or a quest.
    for (auto* lock : Statics<Content>().All<TabLockedButton>()) lock->Unlock();
    OpenPage(*game, "PerksTab");
    // Without this, the last check would also pass for a page that had never opened.
    ASSERT_TRUE(perks.IsOpen());
    Finger::GoBack();
    game->Run(1);
    EXPECT_FALSE(perks.IsOpen());
}

/// Taps and attacks pay in kills: in a challenge, in those of its own enemies.
TEST_F(ChallengesTest, AKillIsWorthWhatThoseOfThePlacePay) {
    // What one enemy with these stats pays: the award times the hero's income multiplier. The
    // checks divide by it and compare with 1, so the tolerance is the same share of an amount of
    // any size.
    auto pay = [](const EnemyStats& stats) { return double(stats.MoneyAward->Value() * TheHero().incomeMultiplier->GetValue()); };
    auto& kill = Find<TotalIncomePerKill>("TotalIncomePerKill");
    BeginLevel(*game, 30);
    EXPECT_NEAR(kill.TotalIncome() / pay(Find<EnemyStats>("UndeadStats")), 1, 1e-3);
    EnterChallenge(*game, *bank);
    EXPECT_NEAR(kill.TotalIncome() / pay(*bank->CommonEnemyBalancing), 1, 1e-3);
    // Makes sure that the two places pay differently; if they didn't, the checks above couldn't
    // tell which enemies were counted.
    EXPECT_NE(pay(*bank->CommonEnemyBalancing), pay(Find<EnemyStats>("UndeadStats")));
}

/// The store is slow: by the time that it delivers, the player is in the bank, where a kill pays next to nothing.
TEST_F(ChallengesTest, WhatIsCountedInKillsKeepsItsWorthThere) {
    BeginLevel(*game, 60);
    auto& printhouse = Find<BuildingResourceProduction>("PrinthouseYield");
    // All amounts are noted before he enters the bank, as they are the worth that must be kept.
    double promised = Find<HelperIncomeKillZombie>("KillIncome").GetAmount(400), printed = printhouse.GetAmount(400), before = Owned(Currency::Money);
    // Six seconds are enough for him to be in the bank before the goods arrive; the check after
    // EnterChallenge confirms that nothing has come yet.
    Services::Script({.to = "store.buy", .delaySeconds = 6});
    TheStore().purchases->Buy(Find<IAPItemData>("BundleStarter").ProductId);
    EnterChallenge(*game, *bank);
    EXPECT_EQ(Owned(Currency::Money), before);
    EXPECT_EQ(printhouse.GetAmount(400), printed);
    EXPECT_TRUE(RunUntil(*game, [&] { return Owned(Currency::Money) - before >= promised; }));
}

TEST_F(ChallengesTest, KeysComeBeforeCoupons) {
    EXPECT_EQ(rush->GetPriceText(), "<sprite name=\"BossRush\"> 2/2");
    int started = 0;
    TheProgression().startChallenge->Register(rush, [&] { ++started; });
    // Buys an entry and then clears the challenge mode and phase by hand, so that the next entry
    // can be bought without a fight.
    auto pay = [&] {
        rush->BuyEnter({});
        TheBattle().challengeMode->SetValue(false);
        TheBattle().challengePhase->SetValue(ChallengePhase::None);
        game->Run(3);
    };
    pay();
    // One of the two free keys is used by now, so three more make 1 + 3 = 4 of 2. Each challenge
    // named in the reward gets the full amount.
    Reward{.RewardType = RewardType::ChallengeKey, .challenges = {rush, bank}, .Amount = 3}.CollectReward();
    EXPECT_EQ(rush->GetPriceText(), "<sprite name=\"BossRush\"> 4/2");
    EXPECT_EQ(bank->StoreKey(), 3);
    pay();
    EXPECT_EQ(rush->StoreKey(), 3) << "the free ones go first";
    for (int left = 3; left > 0; --left) {
        EXPECT_EQ(rush->GetPriceText(), fmt::format("<sprite name=\"BossRush\"> {}/2", left));
        pay();
    }
    TheRun().currentLevel->SetValue(2);  // the first one with coupons and videos
    GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(1);
    // With neither free nor bought keys left, the entry changes to this state, and the next one
    // takes the coupon.
    EXPECT_EQ(rush->GetState(), UIStateChallenge::RV);
    pay();
    EXPECT_EQ(Owned(Currency::Coupon), 0);
    // Counts the entries above: one, one after the reward, three with bought keys and one for the
    // coupon.
    EXPECT_EQ(started, 6);
    // Adds five keys to each challenge: rush goes from 0 to 5, bank from the 3 of the reward to 8.
    Find<IAPItemData>("ChallengeKeys").ReceiveItems();
    EXPECT_EQ(rush->StoreKey(), 5);
    EXPECT_EQ(bank->StoreKey(), 8) << "the store sells them for all";
    // Both free keys are used, so the third call has nothing left to give back, and the count must
    // stop at 0.
    for (int i = 0; i < 3; ++i) rush->EarnKey();
    EXPECT_EQ(rush->KeysUsed(), 0);
}

TEST_F(ChallengesTest, ABossHoldsHisPlaceWhoeverElseFalls) {
    EnterChallenge(*game, *rush);
    auto& wave = *TheBattle().currentSlot;
    // Raises the event alone, without touching the boss, so that only the wave's way of counting
    // is tested.
    for (int i = 0; i < 3; ++i) TheBattle().onZombieDie->Raise();  // enemies that the giant called
    EXPECT_EQ(wave.GetValue(), 0);
    for (int i = 0; i < 30 && wave.GetValue() == 0; ++i) {
        Strike<EnemyController>();
        game->Run(0.5);
    }
    EXPECT_EQ(wave.GetValue(), 1);
}

TEST_F(ChallengesTest, AWinPaysOpensTheNextAndLeadsBack) {
    BeginLevel(*game, 21);
    Find<TabLockedButton>("ChallengesLock").Unlock();
    // A quest number of 0 means that no quest has to be done first.
    rush->QuestUnlock = 0;
    std::string won;
    // Adds to the text with each call, so a win that is announced twice would show up as a longer
    // text.
    ChallengeManager::OnWinChallenge().Register(rush, [&](ChallengeType type, int difficulty) { won += fmt::format("{}{} ", EnumName(type), difficulty); });
    Win(*rush);
    EXPECT_EQ(won, "BossRush1 ");
    EXPECT_EQ(rush->GetMaxDifficulty(), 2);
    // Checked before "Collect" is tapped and again after the way back: the win itself pays, and
    // the tap must not pay a second time.
    EXPECT_EQ(Ingots(), 20) << "it is his from now on, whatever happens";
    Finger(*game).Tap("Collect");
    // The page may not exist yet while the level loads, so a missing one counts as "not yet".
    auto isBack = [] { auto* page = TheWorld().Find<UIChallenges>(); return page && page->IsOpen(); };
    ASSERT_TRUE(RunUntil(*game, isBack, 20));
    game->Run(1);
    EXPECT_EQ(Ingots(), 20);
    EXPECT_EQ(TheRun().currentLevel->GetValue(), 21);
    EXPECT_FALSE(TheBattle().challengeMode->GetValue() || TheBattle().challengePhase->GetValue() != ChallengePhase::None);
    // The win opens difficulty 2 but leaves 1 chosen; only the tap on "More" moves on and clears
    // the alert.
    EXPECT_EQ(rush->ChallengeDifficulty(), 1);
    EXPECT_TRUE(KV_AlertManager::HasAlert("Missions/Challenges/BossRush/Next"));
    Finger(*game).Tap("More");
    EXPECT_EQ(rush->ChallengeDifficulty(), 2);
    EXPECT_FALSE(KV_AlertManager::HasAlert("Missions/Challenges/BossRush/Next")) << "he has seen it";
    // Counts the cards that announce new keys. Only the rush has used one, so exactly one card
    // does.
    auto isWaitingForKeys = [] { return std::ranges::count_if(TheWorld().FindAll<UIChallenge>(), [](auto* card) { return card->newKeys->IsActive(); }); };
    EXPECT_EQ(isWaitingForKeys(), 1) << "says when they are back";
    Statics<GameClock>().Pass(25 * 3600);
    game->Run(0.1);
    EXPECT_EQ(rush->KeysUsed(), 0) << "without leaving the page";
    EXPECT_EQ(isWaitingForKeys(), 0);

    Find<TabData>("MissionsTab").RequestClose();
    game->Run(1);
    // The double of the second win is to be paid with this coupon, which must be gone afterwards.
    GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(1);
    double money = Owned(Currency::Money), award = bank->GetAwardValue();
    Win(*bank);
    Vector3 vault = TheWorld().Find<PlayerController>()->GetObject().GetPosition();
    game->Run(3);
    // The same place three seconds after the win shows that he doesn't walk on behind the panel.
    EXPECT_EQ(TheWorld().Find<PlayerController>()->GetObject().GetPosition(), vault) << "he stays in it";
    Finger(*game).Tap("Double");  // for a coupon
    EXPECT_NEAR(Owned(Currency::Money) - money, 2 * award, 0.2 * award) << "the guards pay a little, too";
    EXPECT_EQ(Owned(Currency::Coupon), 0);
    // The highest difficulty won is one below the highest that is open, since each win opens the
    // next.
    EXPECT_EQ(ChallengeManager::GetHighestDifficultyWon(ChallengeType::BankStorm), bank->GetMaxDifficulty() - 1);
}

TEST_F(ChallengesTest, ABoughtMultiplierDoublesOneWinEach) {
    auto countStock = [] { return Find<LevelMultiplierManager>("ChallengeMultipliers").AmountLevelMultiplier(); };
    double award = rush->GetAwardValue();
    // The first win is claimed by a tap, the second is left unclaimed when the game restarts; both
    // must end with twice the award.
    for (int wins = 1; wins <= 2; ++wins) {
        EnterChallenge(*game, *rush);
        // Raises the win directly, because the fight doesn't matter here.
        TheBattle().challengeWin->Raise();
        game->Run(3);
        if (wins == 1) Find<IAPItemData>("ChallengeMultiplier").ReceiveItems();  // they may arrive as the panel opens
        // A purchase brings 11: the first win takes one and leaves 10, the second leaves 9. The
        // restart must not take another.
        EXPECT_EQ(countStock(), 11 - wins);
        game->Run(2);
        // Taps at once, before the button is ready; this must neither claim anything nor spoil the
        // proper tap later.
        if (wins == 1) Finger(*game).Tap(TheWorld().Find<UIEndChallengePanel>()->buttonChallengeMultiplier->GetObject(), 0);  // too early
        game->Run(7);
        if (wins == 1) Finger(*game).Tap("Multiplied", 5);
        EXPECT_EQ(Ingots(), wins * 2 * award);
        Start(0);
        EXPECT_EQ(countStock(), 11 - wins) << "this win, and the next ten";
        EXPECT_EQ(Ingots(), wins * 2 * award) << "also if he left before he claimed it";
    }
}

TEST_F(ChallengesTest, ClaimWaitsForTheVideoThatDoublesIt) {
    BeginLevel(*game, 21);
    EnterChallenge(*game, *rush);
    TheBattle().challengeWin->Raise();
    auto& claim = TheWorld().Find<UIEndChallengePanel>()->collectButtonRef->GetObject();
    // Waits until a finger could reach the button, since a tap on one that is still popping in
    // would prove nothing.
    ASSERT_TRUE(RunUntil(*game, [&] { return Hand::FindPlace(claim); })) << "they pop in";
    Services::Script({.to = "ads.show", .delaySeconds = 3, .times = 1});
    // Moves on after 0.35 seconds while the video takes 3, so the tap on the claim button falls
    // into the time when the double is still undecided.
    Finger(*game).Tap("Double", 0.35);
    Finger(*game).Tap(claim, 0);
    WatchVideo(*game);
    EXPECT_EQ(Ingots(), 2 * rush->GetAwardValue());
}

TEST_F(ChallengesTest, WhoClaimsAsSoonAsHeCanPaysNothingForADoubleThatIsGone) {
    BeginLevel(*game, 21);
    GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(1);
    EnterChallenge(*game, *rush);
    TheBattle().challengeWin->Raise();
    auto& panel = *TheWorld().Find<UIEndChallengePanel>();
    Finger(*game).Tap("Collect", 0.3);
    // The award is already claimed, so this late tap must neither add ingots nor take the coupon.
    Finger(*game).Tap(panel.collect2XButton->GetObject());
    EXPECT_EQ(Ingots(), rush->GetAwardValue());
    EXPECT_EQ(Owned(Currency::Coupon), 1);
}

TEST_F(ChallengesTest, AMultiplierThatComesAsTheVideoEndsAddsToIt) {
    BeginLevel(*game, 21);
    EnterChallenge(*game, *rush);
    TheBattle().challengeWin->Raise();
    // Runs on for 4.5 seconds, so that the multiplier arrives about when the video is over.
    Finger(*game).Tap("Double", 4.5);
    Find<SharedVoidEvent>("OnPurchaseChallengeMultiplier").Raise();
    game->Run(8);
    // Each doubling adds one award to the first: 1 + 1 + 1 = 3, and not 2 * 2 = 4.
    EXPECT_EQ(Ingots(), 3 * rush->GetAwardValue()) << "2 + 2 - 1";
}

TEST_F(ChallengesTest, TheVideoForAnEntryMayComeLate) {
    BeginLevel(*game, 40);
    auto& weapons = Find<TabData>("WeaponsTab");
    // Marks all free keys as used, so that entering asks for a video, and returns while that video
    // is still running. It reads "rush" anew with each call and so still works after Start.
    auto askForVideo = [&] {
        rush->Save->Set("UsedKeys", rush->MaxKeys);
        Services::Script({.to = "ads.show", .delaySeconds = 3, .times = 1});
        ChallengeManager::Instance()->EnterChallenge(rush, {});
        game->Run(0.5);
    };
    askForVideo();
    // Opens a page while the video runs; the challenge must start all the same and close the page.
    weapons.RequestOpen();
    EXPECT_TRUE(RunUntil(*game, [] { return TheBattle().challengeMode->GetValue(); }, 15));
    EXPECT_TRUE(RunUntil(*game, [&] { return !weapons.IsOpen(); })) << "nobody fights unseen";
    Start(0);
    BeginLevel(*game, 40);
    ByTap([] { Find<SharedVoidEvent>("OpenPerseverance").Raise(); });
    game->Run(1);
    ASSERT_TRUE(TheInterface().anyWindowIsOpen->GetValue());
    // Raises the start directly, as if a video had just ended, while a window covers the battle.
    TheProgression().startChallenge->Raise(rush);
    EXPECT_TRUE(RunUntil(*game, [] { return TheBattle().challengeMode->GetValue(); }));
    EXPECT_TRUE(RunUntil(*game, [] { return !TheInterface().anyWindowIsOpen->GetValue(); })) << "nor beneath a window";
    Start(0);
    askForVideo();
    // He is in another challenge when the video for the rush ends. That one must go on, and the
    // rush gets a key in place of the entry.
    EnterChallenge(*game, *bank);
    WatchVideo(*game);
    EXPECT_EQ(TheBattle().currentChallenge->GetValue(), Ref<ChallengeLevel>(bank));
    EXPECT_EQ(rush->StoreKey(), 1);
}

TEST_F(ChallengesTest, AVideoThatEndsBetweenTwoLevelsBringsAKey) {
    BeginLevel(*game, 40);
    TheBattle().stopEndPanel->SetValue(true);
    int keys = 0;
    // Goes through both moments in which no level is fought: after the win, and while the next
    // level loads. Each late entry must turn into one more key.
    for (auto [request, state] : {std::pair{"RequestLevelWin", KV_GameState::GameOver}, {"RequestNextLevel", KV_GameState::Loading}}) {
        Find<SharedVoidEvent>(request).Raise();
        ASSERT_EQ(State(), state);
        TheProgression().startChallenge->Raise(rush);
        game->Run(0.1);
        EXPECT_FALSE(TheBattle().challengeMode->GetValue());
        EXPECT_EQ(rush->StoreKey(), ++keys);
    }
    ASSERT_TRUE(RunUntil(*game, IsFighting));
    EXPECT_EQ(TheRun().currentLevel->GetValue(), 41) << "what he has won stays won";
    // Lets the level be won during the fade that leads into the challenge. The win must count, and
    // the entry becomes a key again.
    TheInterface().requestFadeIn->Register(rush, [] { TheRun().requestLevelWin->Raise(); });  // while its place is loaded
    TheProgression().startChallenge->Raise(rush);
    game->Run(0.1);
    EXPECT_FALSE(TheBattle().challengeMode->GetValue());
    EXPECT_EQ(rush->StoreKey(), ++keys);
    // Looks at the saved number: level 41 was won during the fade, so 42 comes next.
    EXPECT_EQ(Preferences::Hidden().GetInt("kv_current_level"), 42);
}

TEST_F(ChallengesTest, WhoLosesOrIsInterruptedGetsAKeyBack) {
    BeginLevel(*game, 12);
    EnterChallenge(*game, *rush);
    EXPECT_EQ(rush->KeysUsed(), 1);
    EXPECT_FALSE(TheWorld().Find<HUBButton>()->shortcuts->IsVisible()) << "nothing leads away but the way out";
    PassiveSkills::Find(SkillType::PS_INS_INV)->DebugActive(50, 5);  // a hero who survives the deadly blow leaves, too
    ByTap([] { TheWorld().Find<ChallengeManager>()->askToLeave->Raise(); });
    Finger(*game).Tap("Yes", 5);
    EXPECT_EQ(TheBattle().battleSpeed->GetValue(), 1) << "no tap hurries what is over";
    // Leaving by his own choice gives the key back, just as a game that ends in the middle does
    // below.
    EXPECT_EQ(rush->KeysUsed(), 0);
    Finger(*game).Tap("ToChallenges");
    EXPECT_TRUE(RunUntil(*game, IsFighting));
    EXPECT_EQ(rush->GetMaxDifficulty(), 1);
    Find<TabData>("MissionsTab").RequestClose();
    EnterChallenge(*game, *rush);
    // One hour is too short for the daily keys, so a count of 0 can only mean that the interrupted
    // entry was given back.
    Start(1);
    EXPECT_EQ(rush->KeysUsed(), 0);
    EXPECT_EQ(TheRun().currentLevel->GetValue(), 12);
}

TEST_F(ChallengesTest, WhoWinsSoonAfterALossClaimsHisAward) {
    EnterChallenge(*game, *rush);
    TheBattle().challengeLose->Raise();
    // Leaves just two seconds before he enters again, so that anything the loss still has under
    // way would fall into the new challenge.
    Finger(*game).Tap("ToChallenges", 2);
    EnterChallenge(*game, *rush);
    TheBattle().challengeWin->Raise();
    game->Run(5);
    EXPECT_EQ(State(), KV_GameState::GameOver) << "nothing leads him away before";
}

TEST_F(ChallengesTest, KeysComeBackEachDay) {
    rush->BuyEnter({});
    // The entry must end with a win: one that is cut off by the restart would give its key back at
    // once, and the day would not be tested.
    TheBattle().challengeWin->Raise();
    game->Run(1);
    Start(20);
    EXPECT_EQ(rush->KeysUsed(), 1);
    // 20 hours were too few; 5 more make 25 and pass the day.
    Start(5);
    EXPECT_EQ(rush->KeysUsed(), 0);
    rush->BuyEnter({});
    TheBattle().challengeWin->Raise();
    game->Run(1);
    Statics<GameClock>().Pass(25 * 3600);
    // The clock alone is not enough here: the keys are looked at again when a level has been
    // loaded, so that event is raised by hand.
    TheRun().afterLoadingLevel->Raise();
    EXPECT_EQ(rush->KeysUsed(), 0) << "also while the game runs on";
}

TEST_F(ChallengesTest, ABoughtKeyComesBackAndOutlastsTheDay) {
    for (int hours : {0, 25, -1}) {  // until the challenge is lost; below 0, the game ends in the middle of it
        // No free key is left and one bought key is there, so this entry has to take the bought
        // one.
        rush->Save->Set("UsedKeys", rush->MaxKeys);
        rush->Save->Set("StoreKeys", 1);
        EnterChallenge(*game, *rush);
        EXPECT_EQ(rush->StoreKey(), 0);
        if (hours >= 0) {
            Statics<GameClock>().Pass(hours * 3600);
            // The free keys return while the challenge is still on. The loss must nevertheless
            // give back a bought key, or he would lose what he paid for.
            rush->DailyEarnKey();
            TheBattle().challengeLose->Raise();
        }
        Start(25);
        EXPECT_EQ(rush->StoreKey(), 1);
        EXPECT_EQ(rush->KeysUsed(), 0);
    }
}

TEST_F(ChallengesTest, OneMayWaitForATutorial) {
    rush->QuestUnlock = 0;
    // Shows that the quest doesn't lock it, so that the lock below can only come from the
    // tutorial.
    EXPECT_FALSE(rush->IsLocked());
    rush->TutorialUnlock = true;
    rush->TutorialCompletedUnlock = "Wiring";
    EXPECT_TRUE(rush->IsLocked());
    TheTutorial().completedTutorials->Add("Wiring");
    EXPECT_FALSE(rush->IsLocked());
}

TEST_F(ChallengesTest, DifficultiesAndAwards) {
    // The number is a step from the present difficulty, not a new one; steps beyond what is open
    // end at the last open difficulty.
    rush->ChangeDifficulty(5);
    EXPECT_EQ(rush->ChallengeDifficulty(), 1) << "nothing more is open";
    double first = rush->GetAwardValue();
    rush->OnWinChallenge(1);
    rush->ChangeDifficulty(1);
    EXPECT_GT(rush->GetAwardValue(), first) << "as the lesson says";
    // Winning at 7 opens 8. The later win at 3 must not take that back.
    rush->OnWinChallenge(7);
    rush->ChangeDifficulty(100);
    EXPECT_EQ(rush->ChallengeDifficulty(), 8);
    EXPECT_EQ(rush->GetRewardTextNoEmoji(true), "48");
    rush->OnWinChallenge(3);
    EXPECT_EQ(rush->GetMaxDifficulty(), 8);
    EnterChallenge(*game, *rush);
    rush->ChangeDifficulty(-3);
    EXPECT_EQ(rush->ChallengeDifficulty(), 8) << "it is fought already";
    // 150 is the highest difficulty: wins at 150 and even 151 open nothing above it.
    rush->OnWinChallenge(150);
    rush->OnWinChallenge(151);
    EXPECT_EQ(rush->GetMaxDifficulty(), 150);
    // Shares are cut down to full tens and kept between 10% and 90%: 0.37 gives 30%, 0.05 is
    // raised to 10%, and even a full 1 shows 90%.
    for (auto [share, text] : {std::pair(0.05f, "10%"), {0.37f, "30%"}, {1.f, "90%"}}) EXPECT_EQ(UIEndChallengePanel::GetCompletionText(share), text);
}

}  // namespace
