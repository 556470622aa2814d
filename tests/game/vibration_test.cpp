// The player's switch for vibrations.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Application.h"
#include "game/audio_fx/vibration/KV_VibrationManager.h"

// Builds a small content in memory, creates the vibration manager from its template and checks
// that a request reaches the haptics only while the switch is on. The choice must also land in the
// preferences and be read back from there.
TEST(VibrationTest, TheSwitchIsKeptAndObeyed) {
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    auto& content = Statics<Content>();
    content.Add("test.json", R"({"SharedBool": {"VibrationOn": {}}, "KV_HapticTypeEvent": {"RequestVibration": {}},
        "Template": {"Vibration": {"KV_VibrationManager": {}}}})");
    content.Bind();
    content.EnableAll();
    auto feels = [&] {
        // Compares the count before and after, so earlier vibrations do not matter.
        const int before = Statics<Haptics>().GetCount();
        content.Find<KV_HapticTypeEvent>("RequestVibration")->Raise(HapticType::Success);
        return Statics<Haptics>().GetCount() > before;
    };
    SceneObject& manager = content.Find<Template>("Vibration")->Instantiate();
    game.Step(0.1);
    EXPECT_TRUE(feels()) << "on until somebody says no";
    for (bool isOn : {false, true}) {
        content.Find<SharedBool>("VibrationOn")->SetValue(isOn);
        EXPECT_EQ(feels(), isOn);
        // The default of -1 tells a missing entry from a stored 0.
        EXPECT_EQ(Preferences::Plain().GetInt("vibrationON", -1), isOn);
    }
    // Reactivation makes the manager read the stored 2, although the switch was last set to true.
    manager.SetActive(false);
    Preferences::Plain().SetInt("vibrationON", 2);
    manager.SetActive(true);
    EXPECT_FALSE(feels()) << "whatever is not 1 is off";
}
