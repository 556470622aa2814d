// The first ten minutes, as a new player with one finger meets them.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/shared/SharedList.h"
#include "engine/ui/Element.h"
#include "engine/ui/pointer/Hand.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/Screen.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/level/BattleBoard.h"
#include "game/save/KV_SaveGroup.h"
#include "game/progression/quests/QuestManager.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/TutorialReference.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/screen/TutorialScreen.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/tabs/TabData.h"
#include "tests/EnterBattle.h"
#include "tests/Find.h"
#include "tests/Finger.h"
#include "tests/FinishQuest.h"
#include "tests/RestartableGame.h"

namespace {

/// Brings the player to that quest. He has done by himself all that tutorials teach until then.
void LearnAllBefore(Application& game, int quest) {
    while (QuestManager::CurrentQuest() < quest) {
        FinishQuest();
        game.Run(0.1);
    }
    UpgradeManager::ForceUpgrade(UpgradeType::Health);
    auto& roster = *TheAllies().roster;
    roster.Recruit(roster.allies[0], true);
    roster.PutAllyInSlot(roster.AlliesStorage()[0], 0);
}

class FirstHoursTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "content", .seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    Finger finger{game};

    FirstHoursTest() { game.LoadScene("05_Main"); }

    Ref<SceneObject> GetTarget() { return TheWorld().Find<TutorialPointer>()->GetTarget(); }
    /// Runs the game until the hand points at that object, and it can be tapped there.
    void WaitForHand(std::string_view name, double longest = 5) {
        bool isShown = RunUntil(game, [&] { return GetTarget() && GetTarget()->name == name; }, longest);
        ASSERT_TRUE(isShown) << name << " is not shown, but " << (GetTarget() ? GetTarget()->name : "nothing");
        game.Run(0.5);
        Ref<Element> touched = Pointer::TopAt(Element::Of(*GetTarget())->GetMiddle());
        EXPECT_TRUE(!touched || touched->GetObject().IsWithin(*GetTarget())) << touched->GetObject().GetPath() << " lies over " << name;
        auto* button = GetTarget()->Get<KV_SkeletalButton>();
        EXPECT_FALSE(button && button->buttonColor == KV_SkeletalButton::ButtonColor::Grey) << name << " looks as if it did nothing";
    }
    void Follow(std::string_view name, double longest = 5, double seconds = 1) {
        WaitForHand(name, longest);
        if (GetTarget()) finger.Tap(*GetTarget(), seconds);
    }
    bool InTutorial() { return TheBattle().inTutorial->GetValue(); }
    bool IsDone(const char* tutorial) { return TheTutorial().completedTutorials->Contains(tutorial); }
};

TEST_F(FirstHoursTest, HeLearnsByDoing) {
    WaitForHand("TapHint");
    EXPECT_FALSE(InTutorial()) << "the hero goes on walking";
    Follow("-", 30);  // the quest
    EXPECT_EQ(QuestManager::CurrentQuest(), 2);
    WaitForHand("BuyAttack");
    game.Run(4);  // meanwhile the quest's own hint to the same button has gone
    EXPECT_TRUE(GetTarget() && InTutorial());
    EXPECT_EQ(TheWorld().Find<TutorialPointer>()->hand->GetAlpha(), 1) << "it taps until he does";
    EXPECT_EQ(TutorialScreen::Instance()->Get<Element>()->GetAlpha(), 1) << "he still sees what holds the battle";
    Follow("BuyAttack");
    EXPECT_TRUE(IsDone("Tap") && IsDone("Quest") && IsDone("Upgrade"));
    EXPECT_FALSE(InTutorial());
}

TEST_F(FirstHoursTest, ALessonWaitsForAnAnswerAndTakesANo) {
    WaitForHand("-", 30);
    game.Run(20);
    EXPECT_TRUE(InTutorial());
    finger.Tap("BuyHealth", 15);
    EXPECT_FALSE(InTutorial()) << "he fights on, and nobody else speaks at once";
    finger.Tap("-");
    EXPECT_EQ(QuestManager::CurrentQuest(), 2);
    BeginLevel(game, 2);
    game.Run(0.5);
    EXPECT_TRUE(IsDone("Quest")) << "he has done it by himself";
}

/// The player leaves the page where a tutorial goes on, and loses nothing.
TEST_F(FirstHoursTest, WhoGoesElsewhereIsInvitedAgainSomeLevelsLater) {
    auto isInvited = [&](int level) {
        BeginLevel(game, level);  // its beginning is a calm moment
        return RunUntil(game, [&] { return InTutorial(); }, 40);
    };
    game.Run(2);
    for (int i = 0; i < 10; ++i) {
        FinishQuest();
        game.Run(0.1);
    }
    for (int i = 0; i < 20; ++i) UpgradeManager::ForceUpgrade(i % 2 ? UpgradeType::Attack : UpgradeType::Health);  // a defeat would teach him something else
    BeginLevel(game, 4);
    WaitForHand("Allies", 30);
    finger.Tap("Hero", 0.5);
    EXPECT_FALSE(InTutorial()) << "the other page lies in the light";
    finger.Tap("Hero", 25);
    EXPECT_FALSE(isInvited(5));
    finger.Tap("Allies");
    WaitForHand("RecruitTen");  // he has come by himself
    finger.Tap("Allies", 2);
    ASSERT_TRUE(isInvited(8));
    Follow("Allies");
    Follow("RecruitTen", 5, 8);
    auto& roster = *TheAllies().roster;
    ASSERT_FALSE(roster.AlliesStorage().empty());
    EXPECT_FALSE(IsDone("Allies"));
    finger.Tap("Collect", 3);
    finger.Tap(*Find<TutorialReference>("BenchPlaces").GetObject(0), 2);  // instead of pulling him
    Finger::GoBack();
    game.Run(2);
    Statics<Screen>().SetSize({1600, 900});  // the hand drags on, from where they stand now to where one is to go
    for (auto* place : {"BenchPlaces", "FirstRoadPlace"}) {
        auto isThere = [&] {
            Vector3 pointsAt = TheWorld().Find<TutorialPointer>()->pointer->GetPosition();
            return glm::distance(pointsAt, Find<TutorialReference>(place).GetPosition()) < 2;
        };
        EXPECT_TRUE(RunUntil(game, isThere)) << place;
    }
    roster.PutAllyInSlot(roster.AlliesStorage()[0], 0);
    game.Run(1);
    EXPECT_TRUE(IsDone("Allies"));
}

/// After a lost level a hint shows what makes the player tougher; and he opened the settings when a tutorial led him to his allies.
TEST_F(FirstHoursTest, ALessonThatComesBackTakesTheHandFromAHint) {
    auto comeToLesson = [&](int level) {
        TheWorld().Find<KV_LevelManager>()->LoadLevel(level);
        ASSERT_TRUE(RunUntil(game, [&] { return InTutorial(); }, 45));
        game.Run(3);
    };
    game.Run(2);
    for (int i = 0; i < 10; ++i) {
        FinishQuest();
        game.Run(0.1);
    }
    for (int i = 0; i < 20; ++i) UpgradeManager::ForceUpgrade(UpgradeType::Attack);
    Find<KV_Currency>("Money").SetValue(1e9);
    BeginLevel(game, 2);
    TheRun().onLevelLose->Raise();
    comeToLesson(2);
    Hand::Get().TapAt({360, 700});
    game.Run(1);
    comeToLesson(4);
    finger.Tap("OpenSettings");
    finger.Tap("Close");
    WaitForHand("BuyHealth");
    comeToLesson(7);
    WaitForHand("Allies");
}

TEST_F(FirstHoursTest, WhoKnowsTheGameIsNotTaught) {
    game.Run(0.5);
    LearnAllBefore(game, 15);
    Find<SupplyDropConfiguration>("WeaponSupply").OnOpenSupply();
    WeaponManager::SetEquippedWeapon(WeaponSet::Pistol, false);
    TheWorld().Find<KV_LevelManager>()->LoadLevel(8);
    for (int i = 0; i < 40; ++i) {
        game.Run(0.5);
        EXPECT_FALSE(InTutorial());
    }
    EXPECT_EQ(TheTutorial().completedTutorials->GetItems().size(), 6u);
}

/// The player has learnt all else by then.
TEST_F(FirstHoursTest, WhoHasWonABossRushIsLedToHisSecondWeapon) {
    game.Run(0.5);
    LearnAllBefore(game, 15);
    Find<SupplyDropConfiguration>("WeaponSupply").OnOpenSupply();
    EquipmentsManager::AddCards(WeaponSet::Pistol, 1);
    BeginLevel(game, 7);  // perks would teach him, too
    game.Run(20);
    EXPECT_FALSE(InTutorial());
    Find<KV_SaveGroup>("BossRushSave").Set("HiggerWon", 1);
    TheWorld().Find<KV_LevelManager>()->LoadLevel(7);
    for (auto* next : {"Hero", "WeaponCard", "EquipSecond"}) Follow(next, 10);
    finger.Tap("Yes");
    EXPECT_TRUE(WeaponManager::SecondaryEquipped());
    finger.Tap("BackToBattle");
    EXPECT_TRUE(RunUntil(game, [] { return TheRun().IsPlaying(); }));
}

struct LentIngots : RestartableGame {};

TEST_F(LentIngots, AreLentOnce) {
    for (double lent : {60, 0}) {
        Begin({.seed = 5});
        auto& ingots = Find<KV_Currency>("Ingot");
        ingots.SetValue(0);  // the second time he has spent them elsewhere
        game->LoadScene("05_Main");
        game->Run(0.5);
        if (lent > 0) {
            LearnAllBefore(*game, 14);
            ingots.SetValue(0);
        }
        BeginLevel(*game, 8);
        Find<TabData>("WeaponsTab").RequestOpen();
        game->Run(3);
        EXPECT_EQ(ingots.Value(), lent);
    }
}

struct Farewell : RestartableGame {};

TEST_F(Farewell, ComesWithItsGiftAlsoToWhoHasQuitBefore) {
    Begin({.seed = 5});
    game->LoadScene("05_Main");
    game->Run(0.5);
    LearnAllBefore(*game, 15);
    Find<SupplyDropConfiguration>("WeaponSupply").OnOpenSupply();
    game->Run(3);
    WeaponManager::SetEquippedWeapon(WeaponSet::Pistol, false);
    game->Run(0.5);
    Begin({.seed = 5});
    game->LoadScene("05_Main");
    auto isHeld = [] { return TheBattle().inTutorial->GetValue(); };
    ASSERT_TRUE(RunUntil(*game, isHeld, 50));
    game->Run(3);
    double ingots = Find<KV_Currency>("Ingot").Value();
    Hand::Get().TapAt({360, 700});
    game->Run(1);
    EXPECT_EQ(Find<KV_Currency>("Ingot").Value(), ingots + 20);
}

/// The game ends in the middle of a frame, as after a change of language: tutorials that still wait in that frame find no game.
struct WaitingLessons : RestartableGame {
    static Routine EndSoon(int frames) {
        while (frames-- > 0) co_await NextFrame{};
        Application::Get().Restart();
    }
};

TEST_F(WaitingLessons, AreNotTakenForDoneWhenTheGameEnds) {
    for (int frames = 1; frames <= 4; ++frames) {
        Begin({.seed = 5});
        EnterBattle(*game, {.hasLessons = true, .hasOffers = true});
        std::string before = Find<KV_SaveGroup>("TutorialSave").Data().Write();
        TheWorld().Find<TutorialPointer>(true)->StartRoutine(EndSoon(frames));
        game->Run(1);
        Begin();
        EXPECT_EQ(Find<KV_SaveGroup>("TutorialSave").Data().Write(), before);
    }
}

}  // namespace
