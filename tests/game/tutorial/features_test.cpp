// The tutorials of single features: each explains its feature on its page, without holding up the player, until he has used it once.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/ui/Element.h"
#include "game/camp/CampBoard.h"
#include "game/camp/CampShared.h"
#include "game/camp/model/BuildingData.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/HeroBoard.h"
#include "game/level/BattleBoard.h"
#include "game/perks/screens/UIPerkEquipment.h"
#include "game/perks/screens/UIPerksEquip.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/manager/SubTutorialManager.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/screen/TutorialPanel.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "tests/ByTap.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/RestartableGame.h"

namespace {

class FeatureHint : public RestartableGame {
protected:
    void SetUp() override { Restart(); }
    void Restart() {
        Begin({.seed = 5});
        EnterBattle(*game, {.hasLessons = true});
        Find<SharedVoidEvent>("PauseTutorial").Raise();
        BeginLevel(*game, 13);
        Find<KV_Currency>("Food").SetValue(500);
    }
    static bool IsHeld() { return TheBattle().inTutorial->GetValue(); }
    std::string PointsAt(const char* page) {
        Find<TabData>(page).RequestOpen();
        game->Run(2);
        auto target = TheWorld().Find<TutorialPointer>()->GetTarget();
        return target ? target->name : "";
    }
    void Leave() {
        Finger::GoBack();
        game->Run(1);
    }
};

TEST_F(FeatureHint, ComesBackUntilItWasFollowed) {
    EXPECT_EQ(PointsAt("TrainingTab"), "Train");
    EXPECT_TRUE(IsHeld());
    Leave();
    EXPECT_FALSE(IsHeld()) << "the battle goes on without it";
    Restart();  // in the middle of it
    EXPECT_EQ(PointsAt("TrainingTab"), "Train");
    Finger(*game).Tap("Train");
    EXPECT_FALSE(IsHeld());
    game->Run(1);
    Restart();  // before he took his gift
    PointsAt("TrainingTab");
    double ingots = Find<KV_Currency>("Ingot").Value();
    Finger(*game).Tap("Complete");
    EXPECT_EQ(TheHero().amountTrained->GetValue(), 1);
    EXPECT_EQ(Find<KV_Currency>("Ingot").Value(), ingots) << "the first one is a gift";
    Leave();
    EXPECT_EQ(PointsAt("TrainingTab"), "");
    Restart();
    EXPECT_EQ(PointsAt("TrainingTab"), "") << "he knows it";
}

/// The player follows the lesson to a question, and says no.
TEST_F(FeatureHint, WhoSaysNoIsLeftAloneAndGetsOut) {
    Finger finger(*game);
    EXPECT_EQ(PointsAt("PerksTab"), "Open");
    finger.Tap("Open", 5);
    finger.Tap("Collect", 2);
    EXPECT_TRUE(IsHeld());
    finger.Tap("Place1", 1);
    auto* card = TheWorld().Find<UIPerksEquip>()->GetObject().GetInChildren<UIPerkEquipment>();
    ASSERT_TRUE(card);
    finger.Tap(card->GetObject(), 1);
    finger.Tap("No", 3);
    finger.GoBack();
    game->Run(3);
    EXPECT_FALSE(IsHeld()) << "he has declined";
    finger.GoBack();
    EXPECT_TRUE(RunUntil(*game, [] { return TheRun().IsPlaying(); }));
}

/// A hint hides while nobody is there. Then the player opens by himself what it spoke of.
TEST_F(FeatureHint, WhoFindsAButtonByHimselfIsNotShownItAgain) {
    for (int i = 0; i < 600; ++i) UpgradeManager::ForceUpgrade(i % 2 ? UpgradeType::Attack : UpgradeType::Health);
    BeginLevel(*game, 80);
    auto pointsAtWheel = [] {
        auto target = TheWorld().Find<TutorialPointer>()->GetTarget();
        return IsHeld() && target && target->name == "OpenWheel";
    };
    for (int i = 0; i < 12 && !RunUntil(*game, pointsAtWheel, 30); ++i) Finger::GoBack();  // other lessons have their turn first
    ASSERT_TRUE(pointsAtWheel());
    game->Run(70);
    BeginLevel(*game, 80);
    EXPECT_FALSE(IsHeld());
    Finger(*game).Tap("OpenWheel", 2);
    Finger::GoBack();
    EXPECT_TRUE(SubTutorialManager::IsCompleted(Find<KV_SaveGroup>("TutorialSave"), Find<TutorialSet>("WheelTutorial")));
}

/// "This once it costs nothing" is true as long as the panel is open.
TEST_F(FeatureHint, PromisesNoGiftThatWasPutAway) {
    auto isOpen = [] { auto* close = Hand::FindButton("Close"); return close && Hand::CanReach(close->GetObject()); };
    for (bool isPutAway : {false, true}) {
        Restart();  // in the middle of it
        Find<TabLockedButton>("CampLock").Unlock();
        auto& junkyard = Find<BuildingData>("Junkyard");
        junkyard.StartConstruction();
        TheCamp().campTab->RequestOpen();
        ASSERT_TRUE(RunUntil(*game, isOpen));
        if (isPutAway) Finger(*game).Tap("Close");  // before the tutorial speaks
        ByTap([&] { TheCamp().openConstructingStructure->Raise(&junkyard); });
        game->Run(2);
        EXPECT_EQ(junkyard.State(), BuildingState::InConstruction);
        EXPECT_EQ(IsHeld(), !isPutAway) << "else nothing could be touched but a button that costs ingots";
    }
}

TEST_F(FeatureHint, MakesRoomForWhatItSpeaksOf) {
    PointsAt("TrainingTab");
    Element& button = *TheWorld().Find<TutorialPointer>()->GetTarget()->Get<Element>();
    Element& note = *TheWorld().Find<TutorialPanel>()->panelRect;
    button.SetAnchoredPosition(button.GetAnchoredPosition() + (note.GetMiddle() - button.GetMiddle()) / note.GetPixelsPerUnit());
    EXPECT_TRUE(note.GetRect().Overlaps(button.GetRect()));
    game->Run(0.2);
    EXPECT_FALSE(note.GetRect().Overlaps(button.GetRect()));
}

}  // namespace
