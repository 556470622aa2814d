// The small types and functions that all subsystems share.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/physics/Collider.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "engine/ui/Canvas.h"
#include "engine/view/camera/Camera.h"
#include "game/core/library/FiniteSelection.h"
#include "game/spare/wiring/KV_ConfigAssetManager.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/spare/wiring/KV_InstanceLocator.h"
#include "game/spare/library/KV_UtilityExtras.h"
#include "game/core/library/Utility.h"
#include "game/economy/types.h"
#include "game/save/KV_SaveGroup.h"

namespace {

class LibraryTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    void Frame() { game.Step(1.0 / 30); }
};

// Picking from an empty list gives a default value instead of failing, and the log names the file
// of the caller, where the mistake can be found.
TEST_F(LibraryTest, WhoPicksFromNothingIsNamed) {
    LogCapture log;
    std::vector<int> nobody;
    EXPECT_EQ(Random::Pick(nobody), 0);
    EXPECT_TRUE(log.Has("library_test.cpp")) << "and the game goes on";
}

TEST_F(LibraryTest, DictionariesAreWrittenByNameAndReadInBothForms) {
    using Cards = KV_Dictionary<Rarity, int>;
    // Reads a dictionary in the given form and checks how many problems the reader met. A case
    // that expects a faulty entry must say so through the last argument.
    auto read = [](std::string text, Form form, std::size_t problems = 0) {
        JsonDocument document("cards.json", text);
        Reader reader(document, SavedNames(), form);
        Cards cards;
        reader.Read(cards, reader.GetRoot());
        EXPECT_EQ(reader.GetProblems().size(), problems) << text;
        return cards;
    };
    Cards cards = read(R"({"Rare": 1, "Common": 3})", Form::Content);
    EXPECT_EQ(cards.Get(Rarity::Common), 3);
    // Epic isn't in the dictionary, so Get returns the fallback that the caller passes.
    EXPECT_EQ(cards.Get(Rarity::Epic, 7), 7);
    EXPECT_EQ(read(Save(cards, SavedNames()), Form::Saved), cards) << Save(cards, SavedNames());

    // Saves hold keys as enum numbers, paired by position with the values. Key 0 comes twice and
    // the later value 3 wins over 1, while the last key, 4, has no value and is dropped.
    Cards old = read(R"({"keys": [0, 2, 0, 4], "values": [1, 2, 3]})", Form::Saved);
    EXPECT_EQ(old.entries, (decltype(old.entries){{Rarity::Common, 3}, {Rarity::Rare, 2}}));
    EXPECT_EQ(old.GetAllKeysWithValue(2), std::vector{Rarity::Rare});
    // Key 99 is no Rarity. It must be dropped together with its 9; if only the key went, Rare
    // would slide onto the wrong value.
    EXPECT_EQ(read(R"({"keys": [0, 99, 2], "values": [3, 9, 2]})", Form::Saved, 1), old) << "what no longer exists takes no other's place";
}

// Whole days fall away: 1500 minutes are 25 hours and show as 1h, and a KV_Time made from 25 hours
// keeps 1. Fields given directly are shown as they are, so 90 minutes stay 90m. A negative
// duration becomes zeros, written with two digits.
TEST(Utility, WritesDurationsAndNames) {
    EXPECT_EQ(Utility::FormatMinutesTime(90.5f), "1h 30m 30s");
    EXPECT_EQ(Utility::FormatMinutesTime(1500), "1h 0m 0s");
    EXPECT_EQ(Utility::FormatMinutesTime(-0.1f), "00h 00m 00s");
    EXPECT_EQ(Utility::FormatSpanTime(KV_Time(0, 90, 0)), "0h 90m 0s");
    EXPECT_EQ(KV_Time(TimeSpan::FromHours(25)), KV_Time(1, 0, 0));
    // A number counts as a word of its own, and a run of capitals stays together up to the one
    // that starts the next word (IAP, Starter). Outer spaces vanish and repeated separators shrink
    // to one, but a leading underscore is kept.
    std::pair<const char*, const char*> names[] = {
        {"PlayerHealth2XBoost", "player_health_2_x_boost"}, {"IAPStarterPack", "iap_starter_pack"}, {"gold10", "gold_10"},
        {"  Big  Boy ", "big_boy"}, {"_a__B", "_a_b"}, {"", ""}};
    for (auto& [name, snake] : names) EXPECT_EQ(Utility::ToSnakeCase(name), snake);
}

TEST_F(LibraryTest, DrawsDifferentThings) {
    std::vector<std::string> candidates{"A1", "A2", "B1"};
    // The key that must differ within a selection. A1 and A2 share "A", so two items can be drawn
    // but three can't, which is why TrySelect fails below.
    auto letter = [](const std::string& text) { return text[0]; };
    // The draws are random, so a single round could pass by luck.
    for (int i = 0; i < 20; ++i) {
        auto two = FiniteSelection::TrySelect(candidates, 2, letter);
        ASSERT_TRUE(two);
        EXPECT_NE(letter((*two)[0]), letter((*two)[1]));

        // Asking for five out of three gives each candidate once, without repeats. Sorting removes
        // the random order before the comparison.
        auto drawn = Utility::RandomElements(candidates, 5);
        std::ranges::sort(drawn);
        EXPECT_EQ(drawn, candidates);

        auto numbers = KV_Utility::RandomIndexArray(5, 1, 3);
        // Only the three drawn numbers are sorted. Sorting the whole array would move the unused
        // zeros to the front.
        std::sort(numbers.begin(), numbers.begin() + 3);
        EXPECT_EQ(numbers, (std::vector{1, 2, 3, 0, 0}));
    }
    EXPECT_FALSE(FiniteSelection::TrySelect(candidates, 3, letter));
    EXPECT_EQ(KV_Utility::RandomElement(std::vector<int>()), 0);
    EXPECT_EQ(KV_Utility::RandomIndex(std::array{0.f, 0.f}), 0);
}

TEST_F(LibraryTest, ObjectsVectorsAndTextsChangeInPart) {
    using namespace KV_Utility;
    SceneObject &parent = TheWorld().Create("Post"), &child = TheWorld().Create("Lamp(Copy)(Copy)", &parent);
    parent.SetLocalScale(Vector3(2));
    parent.SetPosition({1, 0, 0});
    StripCopyFromName(child);
    // The empty arguments leave their axes alone. The child sits on its parent at x = 1, so it
    // ends at (1, 4, 0). A world scale of 6 under a parent scaled by 2 gives a local scale of 3.
    KV_Utility::SetPosition(child, {}, 4);
    SetWorldScale(child, {}, {}, 6);
    std::string number = "n";
    AppendNonAlloc(number, 0);
    AppendNonAlloc(number, -305);
    // The smallest int has no positive counterpart, so code that negates first and then writes
    // digits would overflow here.
    AppendNonAlloc(number, std::numeric_limits<int>::min());
    Rect field{0, 0, 10, 10};
    SceneObject& ball = TheWorld().Create("Ball");
    ball.SetPosition({4, 0, 0});
    std::array<Collider*, 2> bodies{&ball.Add<SphereCollider>(), &TheWorld().Create("Crate").Add<BoxCollider>()};
    // The ball reaches from 3.5 to 4.5 on X, and the crate around the origin from -0.5 to 0.5, so
    // the common box runs from -0.5 to 4.5 there.
    ColliderBounds around = CombineColliderBounds(bodies);
    SceneObject& screen = TheWorld().Create("Screen");
    screen.Add<Element>();
    auto& canvas = screen.Add<Canvas>();
    auto& camera = TheWorld().Create("Eye").Add<Camera>();
    Vector2 ahead = WorldToCanvasPosition(canvas, camera, {0, 0, 9}), right = WorldToCanvasPosition(canvas, camera, {1, 0, 9});
    // V3Equal compares the squared distance with a strict limit: points 0.5 apart give 0.25, which
    // passes under 0.3 but not under 0.25. With a margin of 2, Contains accepts only 2 to 8 and
    // refuses x = 1, while Clamp3 allows -2 to 12 and lets z through. FormatNumberNoCase turns 0.6
    // into "1" here, but its namesake in KV_KiloFormat turns 0.999 into "0", so the two can't be
    // exchanged.
    struct { const char* what; bool holds; } cases[] = {
        {"the middle of the screen is the canvas's own", glm::length(ahead) < 0.1f && right.x > 100 && std::abs(right.y) < 0.1f},
        {"the name ends before the first mark", child.name == "Lamp"},
        {"only the height changes", V3Equal(child.GetPosition(), {1, 4, 0}, 1e-6f)},
        {"the world's scale, whatever the parent's", V3Equal(child.GetLocalScale(), {1, 1, 3}, 1e-6f)},
        {"a squared distance", V3Equal({}, {0.5f, 0, 0}, 0.3f) && !V3Equal({}, {0.5f, 0, 0}, 0.25f)},
        {"a channel", Change(Color(), {}, 0.5f) == Color{1, 0.5f, 1, 1} && ChangeAlpha(Color(), 0) == Color{1, 1, 1, 0}},
        {"a quarter turn", RoughlyEqual(RotateRad({1, 0}, GetAngleRad({0, 1, 0})).y, 1, 1e-6f)},
        {"Contains shrinks, Clamp grows", !Contains(field, {1, 5}, 2) && Clamp3(field, {-9, 5, 7}, 2) == Vector3(-2, 5, 7)},
        {"a box around both", around.min == Vector3(-0.5f) && around.max == Vector3(4.5f, 0.5f, 0.5f)},
        {"what lies beside", GetItemsAsT<BoxCollider>(std::array<Component*, 2>{bodies[0], bodies[1]}).size() == 1},
        {"amounts", FormatNumber(0.123456, false) + FormatNumber(1999, false) + FormatNumber(1e15, true) == "0.12351.99K1aa"},
        {"whole amounts", FormatNumberNoCase(0.6) + " " + FormatNumberNoCase(999.99) + " " + FormatNumberNoCase(1000) == "1 999 1K"},
        {"one decimal", FormatNumberLessDecial(1.99) + FormatNumberLessDecial(-0.5) == "2-0.5"},
        {"the layer of a mask", LayerMaskToInt(LayerMask::Of(12)) == 12},
        {"numbers to their last digit", number == "n0-305-2147483648"}};
    for (auto& one : cases) EXPECT_TRUE(one.holds) << one.what;
}

// Writes one sign for each call that a manager makes: "+" when play begins, "." for an update and
// "-" when play ends.
struct PlayedAsset : KV_ConfigAsset {
    std::string heard;
    void OnEnablePlay() override { heard += "+"; }
    void OnDisablePlay() override { heard += "-"; }
    void OnUpdate(float) override { heard += "."; }
    FIELDS(PlayedAsset, KV_ConfigAsset)
};
REGISTER(PlayedAsset);

TEST_F(LibraryTest, TheFirstAssetManagerServesTheWholeRun) {
    Content& content = Statics<Content>();
    content.Add("test.json", R"({"PlayedAsset": {"Music": {"linkToUpdate": true}},
        "Template": {"Manager": {"KV_ConfigAssetManager": {"objects": ["@Music"]}, "KV_RegisterToInstanceLocator": {"component": "KV_ConfigAssetManager"}}}})");
    content.Bind();
    auto* music = content.Find<PlayedAsset>("Music");
    auto* manager = content.Find<Template>("Manager");
    // Held as a Ref so that the test can ask afterwards whether the object still exists. A plain
    // C++ reference to the second manager would dangle once it is gone.
    Ref<SceneObject> first = &manager->Instantiate();
    Frame();
    Ref<SceneObject> second = &manager->Instantiate();
    Frame();
    EXPECT_TRUE(first && !second);
    EXPECT_EQ(KV_InstanceLocator::GetRegistered<KV_ConfigAssetManager>(), first->Get<KV_ConfigAssetManager>());
    // One "+" and one dot per frame: the second manager neither started the asset again nor
    // updated it a second time before it disappeared.
    EXPECT_EQ(music->heard, "+..");
    Destroy(*first);
    Frame();
    EXPECT_EQ(music->heard, "+..-");
}

}
