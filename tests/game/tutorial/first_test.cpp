// The first ten minutes, as a new player with one finger meets them.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include "engine/ui/pointer/Pointer.h"
#include "game/progression/quests/QuestManager.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "tests/Finger.h"

namespace {

class FirstHoursTest : public testing::Test {
protected:
    Application game{{.content = ASHWALK_ROOT "/content", .seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    Finger finger{game};

    Ref<SceneObject> GetTarget() { return TheWorld().Find<TutorialPointer>()->GetTarget(); }
    /// Where the hand points next.
    std::string WaitForHand(double longest) {
        for (double waited = 0; waited < longest && !GetTarget(); waited += 0.1) game.Run(0.1);
        return GetTarget() ? GetTarget()->name : "";
    }
};

TEST_F(FirstHoursTest, TheHandLeadsToWhatCanBeTapped) {
    game.LoadScene("05_Main");
    EXPECT_EQ(WaitForHand(5), "TapHint");
    game.Run(12);
    EXPECT_EQ(WaitForHand(5), "-");
    Ref<Element> touched = Pointer::TopAt(Element::Of(*GetTarget())->GetMiddle());
    EXPECT_TRUE(touched && touched->GetObject().IsWithin(*GetTarget())) << "the hand itself is in the way";
    finger.Tap(*GetTarget(), 1);
    EXPECT_EQ(QuestManager::CurrentQuest(), 2);
}

}  // namespace
