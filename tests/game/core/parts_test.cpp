// Themes, and the small parts that designers put on objects.
#include "engine/data/Template.h"
#include "engine/prefs/Preferences.h"
#include "engine/shared/SharedEvent.h"
#include "engine/system/Application.h"
#include "game/spare/economy/KV_IntListStringReader.h"
#include "game/spare/economy/KV_TimeDuration.h"
#include "game/spare/parts/KV_TimerText.h"
#include "game/spare/wiring/KV_RemoteThemesSetter.h"
#include "tests/WriteContent.h"

namespace {

// The figures are picked so that one number checks several units: 93784 seconds are 86400 + 7200 +
// 180 + 4, that is one day, two hours, three minutes and four seconds. The leading unit is written
// without a zero in front, the units after it with two digits.
TEST(TimerTextTest, ShowsWhatIsNeeded) {
    using enum KV_TimerText::TimeDisplayMode;
    struct Case {
        double seconds;
        KV_TimerText::TimeDisplayMode minutes;
        bool decimals;
        const char* text;
    };
    // With IfNeeded the 4 seconds stand alone, with Always they get a minute in front: "0:04".
    // 59.999 with decimals must be cut to "59:99" and not rounded up to a minute, and a time below
    // zero reads "0", with no minus sign.
    const Case cases[] = {{93784, IfNeeded, false, "1d 2:03:04"}, {7384, IfNeeded, false, "2:03:04"}, {184, IfNeeded, false, "3:04"},
                          {4, IfNeeded, false, "4"},              {4, Always, false, "0:04"},         {59.999, IfNeeded, true, "59:99"},
                          {-3, IfNeeded, false, "0"}};
    for (auto& one : cases) {
        KV_TimerText timer;
        timer.displayMinutes = one.minutes;
        timer.displayDecimals = one.decimals;
        EXPECT_EQ(timer.MakeText(TimeSpan::FromSeconds(one.seconds)), one.text);
    }
}

// A piece that is no number, or is empty, is dropped without a zero in its place, so "1,2,x,,4"
// gives three numbers and a comma at the end adds none. Spaces around a number do no harm.
TEST(IntListTest, PassesOverWhatIsNoNumber) {
    EXPECT_EQ(KV_IntListStringReader::ReadString("1,2,x,,4", ","), (std::vector{1, 2, 4}));
    EXPECT_EQ(KV_IntListStringReader::ReadString(" 7 , 8", ","), (std::vector{7, 8}));
    EXPECT_EQ(KV_IntListStringReader::ReadString("5,", ","), (std::vector{5}));
    // With "--" as the separator "-5" keeps its sign, and "1--2" in the next line yields an empty
    // list, not 1 and 2. Content that relies on a longer separator would notice a change here.
    EXPECT_EQ(KV_IntListStringReader::ReadString("-5", "--"), (std::vector{-5}));
    EXPECT_TRUE(KV_IntListStringReader::ReadString("1--2", "--").empty());
}

TEST(TimeDurationTest, Redistributes) {
    // 3725 seconds are 3600 + 120 + 5, so seconds beyond 59 move up into minutes and hours while
    // the total stays 3725. In the last check the hours are zero and are left out of the text.
    KV_TimeDuration time(0, 0, 3725);
    EXPECT_EQ(time.ToString(), "1h 2m 5s");
    EXPECT_EQ(time.TotalSeconds(), 3725);
    EXPECT_EQ(KV_TimeDuration(0, 3, 5).ToString(), "3m 5s");
}

// Three themes hang on the manager "Themes", and the template "Fog" turns the property Mist into a
// shared float. A test can thus follow a theme from the choice of an index to the value that an
// object in the world sets.
class ThemesTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Content& content = Statics<Content>();
    KV_ThemeManager* themes = nullptr;

    void SetUp() override {
        // D names the manager "Other", which makes it a stranger to "Themes", and C gives no value
        // for Mist. The two triggers are separate events: Next changes the choice, Apply puts it
        // into effect.
        WriteContent(R"({
            "SharedInt": {"CurrentLevel": {}, "Shown": {}}, "SharedFloat": {"Fog": {}}, "SharedVoidEvent": {"Next": {}, "Apply": {}},
            "KV_ThemeProperty": {"Mist": {"type": "Float"}},
            "KV_ThemeManager": {"Themes": {"themes": ["@A", "@B", "@C"], "properties": ["@Mist"],
                                           "setThemeTrigger": "@Apply", "changeThemeTrigger": "@Next"}, "Other": {}},
            "KV_ThemeData": {"A": {"manager": "@Themes", "values": [{"property": "@Mist", "number": 1}]},
                             "B": {"manager": "@Themes", "values": [{"property": "@Mist", "number": 2}]},
                             "C": {"manager": "@Themes"}, "D": {"manager": "@Other"}},
            "Template": {"Fog": {"KV_ThemeSetter": {"manager": "@Themes", "property": "@Mist", "floatSet": [{"call": "@Fog.SetValue"}]},
                                 "KV_RemoteThemesSetter": {"themeManager": "@Themes", "themeCodes": [
                                     {"theme": "@A", "code": "a"}, {"theme": "@B", "code": "b"}, {"theme": "@C", "code": "c"}]}}}})");
        themes = content.Find<KV_ThemeManager>("Themes");
    }
    // Gives one character per level, the theme's name or "-" where there is no theme, so that a
    // whole run of levels compares as one string.
    std::string ThemesOf(std::initializer_list<int> levels) {
        std::string names;
        for (int level : levels) {
            auto theme = themes->GetThemeFromLevelIndex(level);
            names += theme ? theme->name : "-";
        }
        return names;
    }
};

TEST_F(ThemesTest, FollowTheLevel) {
    using enum AutoChangeThemeMode;
    struct Case {
        AutoChangeThemeMode mode;
        bool loops;
        std::vector<int> limits;
        std::initializer_list<int> levels;
        const char* themes;
    };
    // The levels sit on both sides of a border. With five levels a theme, 5 is still A and 6 is B;
    // after 15 the last theme stays, or with looping 16 is A again. In OnDefinedLevels the limits
    // are last levels: 10 is A, 11 is B, and a looping 51 counts as 51 - 40 = 11, hence B. In
    // VariableAmountOfLevels they are lengths: {3, 2, 0} gives A three levels, B two and C none,
    // so 6 starts the next round.
    const Case cases[] = {
        {FixedAmountOfLevels, false, {}, {0, 1, 5, 6, 11, 15, 16, 99}, "-AABCCCC"},
        {FixedAmountOfLevels, true, {}, {1, 15, 16, 21}, "ACAB"},
        {OnDefinedLevels, false, {10, 25, 40}, {1, 10, 11, 40, 41}, "AABCC"},
        {OnDefinedLevels, true, {10, 25, 40}, {41, 51}, "AB"},
        {VariableAmountOfLevels, true, {3, 2, 0}, {1, 3, 4, 5, 6, 8, 9}, "AABBAAB"},
        {VariableAmountOfLevels, false, {3, 2, 1}, {5, 6, 7}, "BCC"},
        {OnEventCall, false, {}, {1}, "-"},
    };
    themes->fixedLevelCount = 5;
    for (auto& one : cases) {
        themes->autoChangeMode = one.mode;
        themes->loopThemes = one.loops;
        themes->upToLevels = one.limits;
        EXPECT_EQ(ThemesOf(one.levels), one.themes);
    }
    themes->autoChangeMode = VariableAmountOfLevels;
    themes->loopThemes = true;
    themes->upToLevels = {3, 2, 0};
    int first = 0, last = 0;
    // The extremes are real level numbers, not places within a round. One round takes 3 + 2 + 0 =
    // 5 levels, so level 7 is in the second one, where A reaches from 6 to 8.
    themes->GetThemeExtremes(7, first, last);
    EXPECT_EQ(first, 6);
    EXPECT_EQ(last, 8);
    // A theme length of zero must end in no theme, even with looping still switched on from above.
    themes->fixedLevelCount = 0;
    themes->autoChangeMode = FixedAmountOfLevels;
    EXPECT_EQ(ThemesOf({1}), "-");
}

TEST_F(ThemesTest, ReachWhatIsSeen) {
    // The instance carries both setters: KV_ThemeSetter writes the shared float that shown()
    // reads, and KV_RemoteThemesSetter is used further down.
    SceneObject& fog = content.Find<Template>("Fog")->Instantiate();
    auto shown = [&] { return content.Find<SharedFloat>("Fog")->GetValue(); };
    auto raise = [&](const char* event) { content.Find<SharedVoidEvent>(event)->Raise(); };
    // A theme set by its index shows at once, without Apply; the change by the Next event below
    // waits for it.
    themes->SetTheme(0);
    EXPECT_EQ(shown(), 1);
    raise("Next");
    EXPECT_EQ(shown(), 1) << "chosen, not yet applied";
    raise("Apply");
    EXPECT_EQ(shown(), 2);
    // Index 3 is past the end of three themes and D belongs to another manager. Both requests must
    // leave the index at 1, where Next had put it.
    themes->SetTheme(3);
    themes->SetTheme(content.Find<KV_ThemeData>("D"));
    EXPECT_EQ(themes->currentThemeIndex, 1);
    // The first Next goes from 1 to 2, and the second finds no theme after C.
    raise("Next");
    raise("Next");
    EXPECT_EQ(themes->currentThemeIndex, 2) << "the last one stays";

    auto& remote = *fog.Get<KV_RemoteThemesSetter>();
    // Blank text leaves the list alone, whereas text with an unknown code, like "?" below, empties
    // it.
    remote.SetupThemeManager("  ");
    EXPECT_EQ(themes->themes.size(), 3u);
    // Codes may be parted by commas, spaces or both, and their order becomes the order of the
    // themes: C comes first now.
    remote.SetupThemeManager("c, a b");
    EXPECT_EQ(themes->themes[0]->name, "C");
    remote.SetupThemeManager("?");
    EXPECT_TRUE(themes->themes.empty());
}

TEST_F(ThemesTest, ObjectsAppearAfterEnoughEvents) {
    // The stored count is set before the object is made, as if one event had come in an earlier
    // session. Three are required, so the first Raise makes two and the sign stays hidden, and the
    // second makes three and shows it.
    Preferences::Hidden().SetInt("seen", 1);
    content.Add("after.json", R"({"Template": {"Hint": {"KV_ActiveAfter": {"trigger": "@Next", "required": 3, "key": "seen",
        "targetObjects": ["Sign"]}, "children": [{"name": "Sign"}]}}})");
    content.Bind();
    SceneObject& sign = *content.Find<Template>("Hint")->Instantiate().FindChild("Sign");
    game.Step(0.1);
    for (bool isShown : {false, true, true}) {
        content.Find<SharedVoidEvent>("Next")->Raise();
        EXPECT_EQ(sign.IsActive(), isShown);
    }
    // Three events were raised on top of the stored 1, yet the count stops at the required 3 and
    // not at 4.
    EXPECT_EQ(Preferences::Hidden().GetInt("seen"), 3);
}

}  // namespace
