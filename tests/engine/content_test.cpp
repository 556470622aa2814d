// Content files: how one folder adds to another, how assets extend others, and how each mistake is named with its place.
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/figure/FigureLibrary.h"
#include "engine/object/World.h"
#include "engine/shared/SharedVariable.h"
#include "engine/system/Application.h"
#include "engine/text/Texts.h"
#include "engine/ui/look/Theme.h"
#include "tests/WriteContent.h"
#include <fmt/ranges.h>
#include <filesystem>
#include <fstream>

namespace {

class Collector : public Component {
public:
    std::vector<Ref<SharedBool>> flags;
    Ref<Collector> friendly;
    FIELDS(Collector, Component, flags, friendly)
};
REGISTER(Collector);

class Collection : public ConfigAsset {
public:
    std::vector<Ref<SharedBool>> flags;
    FIELDS(Collection, ConfigAsset, flags)
};
REGISTER(Collection);

class Door : public Component {
public:
    Ref<SharedBool> doorOpen;
    Usual<SharedBool> doorLocked, inDark{"Night"};
    FIELDS(Door, Component, doorOpen, doorLocked, inDark)
};
REGISTER(Door);

class Lamp : public ConfigAsset {
public:
    Ref<Lamp> extends;
    Usual<SharedBool> lit{"Night"}, dimmed{"Night"};
    FIELDS(Lamp, ConfigAsset, extends, lit, dimmed)
};
REGISTER(Lamp);

enum class Herb { Thyme, Sage };
NAMES(Herb, Thyme, Sage)

class Plant : public ConfigAsset {
public:
    Herb herb{};
    FIELDS(Plant, ConfigAsset, herb)
    IDENTITY(herb)
};
REGISTER(Plant);

class ContentTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Content& content = Statics<Content>();

    static std::string NamesIn(const auto& list) {
        std::string names;
        for (auto& one : list) names += one->name + " ";
        return names;
    }
};

TEST_F(ContentTest, OneFolderAddsToTheListsOfAnother) {
    content.Add("allies.json", R"({"SharedBool": {"New": {}, "Newer": {}}, "joins": [
        {"to": "Bar/Row", "order": 2, "add": [{"name": "Last"}]},
        {"to": "Bar/Row", "order": 1, "add": [{"name": "Middle", "Collector": {"friendly": "Own"}}]},
        {"to": "Bar/Keeper.flags", "add": ["@New", "@Newer"]},
        {"to": "Bar/Keeper", "add": {"children": [{"name": "Guest"}]}},
        {"to": "All.flags", "add": ["@New"]}]})");
    WriteContent(R"({"SharedBool": {"Old": {}}, "Collection": {"All": {"flags": ["@Old"]}}, "Template": {
        "Deep": {"children": ["$content"]},
        "Bar": {"children": [{"children": [{"name": "Row", "use": "Deep", "content": [{"name": "Own", "Collector": {}}]}]},
            {"name": "Keeper", "Collector": {"flags": ["@Old"]}}]},
        "Screen": {"children": [{"use": "Bar"}]}}})");
    SceneObject& screen = content.Find<Template>("Screen")->Instantiate();
    SceneObject* row = screen.FindDescendant("Row");
    EXPECT_EQ(NamesIn(row->GetChildren()), "Own Middle Last ");
    EXPECT_EQ(row->FindChild("Middle")->Get<Collector>()->friendly, row->FindChild("Own")->Get<Collector>()) << "paths start where the list stands";
    SceneObject* keeper = screen.FindDescendant("Keeper");
    EXPECT_EQ(NamesIn(keeper->Get<Collector>()->flags), "Old New Newer ");
    EXPECT_TRUE(keeper->FindChild("Guest"));
    EXPECT_EQ(NamesIn(content.Find<Collection>("All")->flags), "Old New ");
}

TEST_F(ContentTest, WhatFindsNoPlaceIsNamed) {
    struct Case {
        const char *to, *add, *problem;
    };
    std::string joins;
    std::vector<Case> cases{
        {"Barr/Row", "[]", "there is no template or asset \"Barr\"; did you mean \"Bar\"?"},
        {"Bar/Inner", "[]", "the node \"Inner\" stands in the template \"Deep\", which is used here: join \"Deep/Inner\""},
        {"Bar/Rows", "[]", "there is no node \"Rows\"; did you mean \"Row\"?"},
        {"Bar/Row.flgs", "[]", "there is no list \"flgs\"; did you mean \"flags\"?"},
        {"Bar/Row", "[]", "it has no children"},
        {"Bar/Row.flags", "{}", "it is a list"},
    };
    for (auto& [to, add, _] : cases) joins += std::string("\n{\"to\": \"") + to + "\", \"add\": " + add + "},";
    content.Add("guests.json", "{\"joins\": [" + joins + "]}");
    content.Add("host.json", R"({"Template": {"Bar": {"children": [{"name": "Row", "Collector": {"flags": []}}, {"use": "Deep"}]},
                                              "Deep": {"children": [{"name": "Inner"}]}}})");
    content.Bind();
    ASSERT_EQ(content.GetProblems().size(), cases.size());
    for (std::size_t i = 0; i < cases.size(); ++i) {
        EXPECT_TRUE(content.GetProblems()[i].starts_with("guests.json:" + std::to_string(i + 2))) << content.GetProblems()[i];
        EXPECT_NE(content.GetProblems()[i].find(cases[i].problem), std::string::npos) << content.GetProblems()[i];
    }
}

TEST_F(ContentTest, AGuestsMistakeIsFoundInItsOwnFile) {
    content.Add("guests.json", "{\"joins\": [{\"to\": \"Bar.flags\", \"add\": [\n\"@Od\"]}, {\"to\": \"Row\", \"add\": [\n{\"Colector\": {}}]}]}");
    content.Add("host.json", R"({"SharedBool": {"Old": {}}, "Collection": {"Bar": {"flags": []}}, "Template": {"Row": {"children": []}}})");
    content.Bind();
    ASSERT_EQ(content.GetProblems().size(), 1u);
    EXPECT_TRUE(content.GetProblems()[0].starts_with("guests.json:2:1")) << content.GetProblems()[0];
    auto found = content.Check().GetProblems();
    ASSERT_EQ(found.size(), 1u);
    EXPECT_TRUE(found[0].starts_with("guests.json:3:")) << found[0];
}

/// The number of the new name is the one that saves have.
TEST_F(ContentTest, AnAssetBringsItsEnumerationAName) {
    WriteContent(R"({"Plant": {"Mint": {}, "Salvia": {"herb": "Sage"}, "Thyme": {}}})");
    EXPECT_EQ(content.Find<Plant>("Salvia")->herb, Herb::Sage);
    EXPECT_EQ(content.Find<Plant>("Thyme")->herb, Herb::Thyme);
    Herb mint = content.Find<Plant>("Mint")->herb;
    EXPECT_EQ(EnumName(mint), "Mint");
    EXPECT_EQ(int(mint), 1973050190);
}

TEST(EnumNamesTest, ANameEndsWithTheGameWhoseAssetBroughtIt) {
    for (auto* plant : {"Dill", "Mint"}) {
        Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
        WriteContent(fmt::format(R"({{"Plant": {{"{}": {{}}}}}})", plant));
        EXPECT_EQ(EnumNames<Herb>().size(), 3u) << plant;
    }
}

TEST_F(ContentTest, AFieldMeansItsUsualAssetUntilDataSaysOtherwise) {
    WriteContent(R"({"SharedBool": {"DoorLocked": {}, "Night": {}, "Day": {}}, "Template": {
        "Plain": {"Door": {}}, "Other": {"Door": {"doorLocked": null, "inDark": "@Day"}}}})");
    auto& plain = *content.Find<Template>("Plain")->Instantiate().Get<Door>();
    auto& other = *content.Find<Template>("Other")->Instantiate().Get<Door>();
    EXPECT_EQ(plain.doorLocked->name + plain.inDark->name, "DoorLockedNight");
    EXPECT_TRUE(!other.doorLocked && other.inDark->name == "Day");
}

TEST_F(ContentTest, WhoExtendsAnotherKeepsAllThatItSays) {
    WriteContent(R"({"SharedBool": {"Night": {}, "Day": {}}, "Lamp": {"Old": {"lit": "@Day"}, "New": {"extends": "@Old", "dimmed": null}}})");
    auto& lamp = *content.Find<Lamp>("New");
    EXPECT_TRUE(lamp.lit->name == "Day" && !lamp.dimmed);
}

/// Each mistake has a file of its own, and stands behind the "|", which begins the second line.
TEST_F(ContentTest, EachMistakeIsNamedWhereItStands) {
    LogCapture log;
    std::string nested = R"("Template": {"Nest": |)";
    for (int i = 0; i < 70; ++i) nested += R"({"children": [)";
    for (int i = 0; i < 70; ++i) nested += "]}";
    nested += "}";
    struct Case {
        const char *text, *problem;
    };
    std::vector<Case> cases{
        {R"("Template": {"Twice": {"Button": {}, |"Button": {}}})", "\"Button\" is given twice"},
        {R"("Template": {"Twice2": {"Button": {"colour": "Red", |"colour": "Red"}}})", "\"colour\" is given twice"},
        {R"("Template": {"Twins": {"children": [| {"use": "Twins"}, {"use": "Twins"}]}})", "templates use each other in a circle"},
        {R"("Landscape": {"Dusk": {"extends": "@Dawn"}, "Dawn": |{"extends": "@Dusk"}})", "extends itself in a circle"},
        {R"("SharedBool": {"Open": {}} |/* and so on)", "This comment never ends"},
        {R"("Template": {"Cut": {"column": [{|"text": "Half \ud83d"}]}})", "half a letter is missing"},
        {nested.c_str(), "more than 60 nodes lie in one another"},
        {R"("Template": {"Card": {"given": {"look": "body"}, "text": "x", "ink": "$look"}, "User": {"use": "Card", |"look": "bodyy"}})",
         "no ink \"bodyy\"; did you mean \"body\"?"},
        {R"("Template": {"Kin": {"given": {"kind": null}, "figure": "$kind"}, "Child": {"use": |"Kin"}})", "a Kin needs its \"kind\""},
        {R"("AlliesManager": {"Club": {"allies": []}}, "joins": [{"to": "Club.allies", "place": 2, "add": |["@Jo"]}])", "the next free place is 1"},
        {R"("AlliesManager": {"Troop": {"allies": []}}, )"
         R"("joins": [{"to": "Troop.allies", "place": 1, "add": ["@Jo"]}, {"to": "Troop.allies", "place": 1, "add": |["@Al"]}])",
         "says \"place\": 1, too, and players' saves know both by it: whoever was in the game first keeps it, the other one says 2"},
        {R"("AlliesManager": {"Squad": {"allies": []}}, )"
         R"("joins": [{"to": "Squad.allies", "place": 1, "add": ["@Jo"]}, {"to": "Squad.allies", "add": |["@Al"]}])",
         "players' saves know its entries by their place: say \"place\": 2"},
        {R"("WeaponData": {"Mop": {"AttackConfiguration": {|"Cooldown": 1}}})", "no field \"Cooldown\"; did you mean \"AttackCooldown\"?"},
        {R"("Template": {"Ring": {"given": {"shine": ""}, "text": "$shine"}, "Hand": {"use": "Ring", "shin": |"x"}})", "did you mean \"shine\"?"},
        {R"("Template": {"Press": {"layers": [], "Button": {|"colour": "Gren"}}})", "no surface \"Gren\"; did you mean \"Green\"?"},
        {R"("WeaponData": {"Broom": {"Type": |"Sweeping"}})", "no WeaponType \"Sweeping\"; there is Gun, Melee"},
        {R"("Template": {"Foe": {|"layer": "Enmy"}})", "no layer \"Enmy\"; did you mean \"Enemy\"?"},
        {R"("Template": {"Far": {|"layer": 32}})", "layers go from 0 to 31"},
        {R"("Template": {"Gate": {|"Door": {"doorLocked": null, "inDark": null}}})", "left empty, though there is \"@DoorOpen\""},
        {R"("Template": {"Wall": {|"Door": {"doorOpen": null, "inDark": null}}})", "leaves out \"doorLocked\""},
        {R"("Template": {"Arch": {"Door": {"doorLocked": null, |"inDark": "@Night"}}})", "means that anyway"},
        {R"("Template": {"Sill": {"children": [{"name": "Pane", "Collector": {}}]}, )"
         R"("Loft": {"children": [{"use": "Sill"}, {"children": [{"name": "Pane", "Collector": {}}]}], "Collector": {|"friendly": "Pane"}}})",
         "there are several \"Pane\""},
        {R"("KV_PoolObject": {"Shots": {|"capacity": 0}})", "Shots.capacity: goes from 1 to 10000"},
        {R"("KV_PoolObject": {"Hits": {|"backlog": 2000000000}})", "goes from 0 to 10000"},
        {R"("LockLevel": {"Early": {|"Level": -3}})", "goes from 0 to 1000000"},
        {R"("Template": {"Doll": {}}, "KV_StreamedPoolObject": {"Dolls": {"templateReference": "@Doll"}}, "EnemyData": {"Toy": {|"Pool": "@Dolls"}})",
         "\"@Doll\" has no EnemyController"},
        {R"("PerkSO": {"Hasty": {|"cooldown": 0}})", "goes from 0.1 to"},
        {R"("PerkProgressionSO": {"Steep": {"duplicates": [2, 3], |"materials": [10]}})", "must be at least as long as \"duplicates\""},
        {R"("PerkProgressionSO": {"Free": {"duplicates": |[]}})", "this list needs at least one"},
        {R"("PerkProgressionSO": {"Gift": {"duplicates": [1], "materials": [|-5]}})", "is at least 0"},
        {R"("PerkSO": {"Short": {|"maxLevel": 0}})", "goes from 1 to"},
        {R"("Worth": {"Salt": {|"times": {"60": 1, "300": 0}}})", "rewards of level 300 must be worth more than 0"},
        {R"("KV_ReportSecurityKey": {"NoKey": {|"supportKey": "abcd"}})", "is no public RSA key"},
        {R"("WeaponUpdateConfiguration": {"Steps": {"costs": [0, |-5]}})", "costs[1]: is at least 0"},
        {R"("WorkerBonus": {"Handy": {|"Building": "Canten"}})", "no building has the Place \"Canten\""},
        {R"("BoostSO": {"Brief": {|"Values": [5], "UsesToUpgrade": [3]}})", "must be one longer than \"UsesToUpgrade\""},
        {R"("LevelConfiguration": {"Lonely": {"Slots": [{"SlotEnemies": {|"AmountBosses": 1}}]}})", "nobody comes"},
        {R"("SpawnArea": {"Nowhere": {"SpawnConfigs": [{|"MinPosX": 3}]}})", "from 3 to 0?"},
        {R"("TabData": {"Lost": |{}})", "there is nothing to open"},
        {R"("Effect": {"Sparks": {"sprites": [{"life": [0.5, |-1]}]}})", "is at least 0.001"},
        {R"("Template": {"Held": {"figure": "hero", "children": [{|"joint": "handd"}]}})", "no figure has a joint \"handd\"; did you mean \"hand"},
        {R"("Template": {"Rider": {"figure": "hero", "children": [{|"joint": "lid"}]}})", "\"hero\" has no joint \"lid\""},
        {R"("AnimatorController": {"Three": {"layers": [{"joints": ["hand", |"chets"]}]}})", "no figure has a joint \"chets\"; did you mean \"chest\"?"},
        {R"("AnimatorController": {"One": {"states": {"Idle": {"then": [| {"to": "Idel", "after": 1}]}}}})", "no state \"Idel\"; did you mean \"Idle\"?"},
        {R"("AnimatorController": {"Two": {"parameters": {"Running": false}, "states": {"Idle": {}}, "any": [{"to": "Idle", |"when": "Runing"}]}})",
         "no parameter \"Runing\"; did you mean \"Running\"?"},
        {R"("SkeletonData": {"Bones": {"animations": {"Open": {}}}}, "Template": {"Lid": {"Skeleton": {"data": "@Bones", |"startingAnimation": "Opn"}}})",
         "no animation \"Opn\"; did you mean \"Open\"?"},
        {R"("PerkSO": {"Idle": {"Id": "1"}}, "PerksManagerSO": {"Pouch": {"perks": [|"@Idle"]}})", "\"@Idle\" does nothing in battle"},
        {R"("PerkSO": {"Old": {"Id": "2"}, "New": {"Id": "2"}}, "PerksManagerSO": {"Bag": {"perks": ["@Old", |"@New"]}})",
         "\"@New\" has the Id of another one"},
        {R"("PerksManagerSO": {"Purse": {|"perks": []}})", "leaves out \"@Idle\""},
        {R"("WeaponSetList": {"ProtagonistWeapons": {"value": ["Bow"]}}, "Template": {"Rack": {|"WeaponManager": {}}})", "there is no WeaponData \"Bow\""},
        {R"("CrateType": {"Box": {|"TextColor": "#c2410"}})", "there is no colour \"#c2410\""},
        {R"("Template": {"Tab": {"SubtabButton": {|"selectedSprite": "chipp"}}})", "there is no surface \"chipp\"; did you mean \"chip\"?"},
        {R"("Template": {"Sign": {"column": [{|"icon": "nothing-like-it"}]}})", "there is no drawing \"nothing-like-it\""},
        {R"("Template": {"Note": {"column": [{|"text": "camp.Nothing"}]}})", "no texts.json has \"camp.Nothing\""},
        {R"("BoostSO": {"Slow": {"Values": [1, 2, 3], "UsesToUpgrade": [5, |3]}})", "the list must rise"},
        {R"("Effect": {"Dust": {"sprites": [{|"life": [2, 1]}]}})", "from 2 to 1?"},
        {R"("SkeletonData": {"Lids": {"animations": {"Open": {"parts": {"Lid": {"x": [[1, 0], |[0, 1]]}}}}}})", "comes before the key above it"},
        {R"("AnimatorController": {"Four": {"states": {"Idle": {|"motion": "idel"}}}})", "no figure moves like \"idel\""},
        {R"("ForceUnlockQuest": {"Never": {|"QuestNumber": 9}})", "nobody reaches quest 9"},
        {R"("MultiConfig_Config": {"Darker": {"variables": [|{"variable": "@Night", "value": "dark"}]}})", "is not compatible"},
        {R"("AllyData": {"Jo": {}, "Al": {}}, "AlliesManager": {"Gang": {|"allies": ["@Jo"]}})", "leaves out \"@Al\""},
        {R"("BenchManager": {"Seats": {"prices": |[]}})", "this list needs at least one"},
        {R"("ButtonMultiplierData": {"Once": {"multiplierConfigs": |[]}})", "this list needs at least one"},
        {R"("BenchManager": {"Stools": |{}})", "needs \"prices\""},
        {R"("Template": {"Consent": {"KV_TermsAndConditionPopupManager": {"gate": "."}, "KV_ConsentGate": {"terms": ".",)"
         R"( "OnProcessesFinish": |[]}}})", "this list needs at least one"},
        {R"("Template": {"Terms": {"KV_TermsAndConditionPopupManager": {"gate": "."}, "KV_ConsentGate": |{"terms": "."}}})", "needs \"OnProcessesFinish\""},
        {R"("MG_MiniGameData": {"Nowhere": |{}})", "needs \"sceneReference\""},
        {R"("Template": {"Boot": {"BootstrapLoader": {|"sceneToLoad": "Level_2"}}})", "Level_2"},
        {R"("Collection": {"Holes": {"flags": [|null, "@Night"]}})", "an empty place in a list"},
        {R"("IAPItemData": {"Week": {"Items": [|{"ItemType": "BoostSpeed2X", "Quantity": 1}]}})", "a BoostSpeed2X needs its \"Speed2XIAP\""},
        {R"("AllyRecruitData": {"None": {|"amountAllies": 0}})", "goes from 1 to 1000"},
        {R"("AlliesManager": {"Soft": {|"damageDampener": 0}})", "is at least 0.001"},
        {R"("FormulaCoefficient": {"Down": {|"BaseValue": -5}})", "is at least 0"},
        {R"("AlliesBoard": {"Allies": {"roster": "@Gang"}}, "Template": {"Crew": {|"WorkersManager": {}}})", "\"@Jo\" can't work"},
    };
    content.Add("assets.json", R"({"SharedBool": {"DoorOpen": {}, "Night": {}}})");
    for (std::size_t i = 0; i < cases.size(); ++i) {
        std::string text = std::string("{") + cases[i].text + "}";
        std::ranges::replace(text, '|', '\n');
        content.Add("case" + std::to_string(i) + ".json", text);
    }
    content.Bind();
    content.EnableAll();
    auto found = content.GetProblems(), more = content.Check().GetProblems();
    found.insert(found.end(), more.begin(), more.end());
    for (std::size_t i = 0; i < cases.size(); ++i) {
        std::string place = "case" + std::to_string(i) + ".json:2:";
        EXPECT_TRUE(std::ranges::any_of(found, [&](auto& one) { return one.starts_with(place) && one.find(cases[i].problem) != one.npos; })) << cases[i].text;
    }
    if (HasFailure()) for (auto& one : found) std::puts(one.c_str());
    EXPECT_TRUE(std::ranges::any_of(content.Check().ListLeftOut(TypeName<SharedBool>()), [](auto& one) { return one.ends_with(": Door doorOpen"); }));
}

TEST_F(ContentTest, TemplatesNeverFillTheMemory) {
    std::string text = "{\"Template\": {\"Herd0\": {}";
    for (int i = 1; i < 8; ++i) {
        std::vector<std::string> children(40, fmt::format("{{\"use\": \"Herd{}\"}}", i - 1));
        text += fmt::format(",\n\"Herd{}\": {{\"children\": [{}]}}", i, fmt::join(children, ", "));
    }
    content.Add("herds.json", text + "}}");
    content.Bind();
    EXPECT_NE(content.Check().GetProblems().front().find("has more than 100000 nodes"), std::string::npos);
}

TEST(LookTest, MistakesInLooksAndTextsAreNamedWhereTheyStand) {
    namespace fs = std::filesystem;
    struct Case {
        const char *file, *text, *problem;
    };
    std::vector<Case> cases{
        {"look/palette.json", "{\"moss\": \"#8cc23f\"}", nullptr},
        {"look/motions/nod.json", "{\"nod\": {\"seconds\": 1, \"joints\": {\n\"haed\": {\"pitch\": [9]}}}}",
         "no figure has a joint \"haed\"; did you mean \"head\"?"},
        {"look/figures/post.json",
         "{\"joints\": {\"head\": [\"\", 0, 1, 0]}, \"parts\": [\n{\"on\": \"head\", \"box\": [1, 1, 1], \"color\": \"mosss\"}]}",
         "no colour \"mosss\""},
        {"camp/figures/pole.json",
         "{\"joints\": {\"head\": [\"\", 0, 1, 0]}, \"parts\": [\n{\"on\": \"heat\", \"box\": [1, 1, 1], \"color\": \"moss\"}]}",
         "hangs on \"heat\""},
        {"look/interface/theme.json",
         "{\"palette\": {\"ink\": \"#000000\"}, \"fonts\": {\"plain\": {}}, \"inks\": {\n\"body\": {\"font\": \"plian\", \"fill\": [\"ink\", \"ink\"]}}}",
         "no font \"plian\"; did you mean \"plain\"?"},
        {"camp/texts.json", "{\"Tent\": {\"en\": \"Tent\",\n\"en\": \"Tents\"}}", "\"en\" is given twice"},
        {"hero/texts.json", "{\"Half\": {\"en\":\n\"Half \\ud83d\"}}", "half a letter is missing"},
        {"level/texts.json", "{\n\"Sum\": {\"en\": \"{0 coins\"}}", "never ends its \"{\""},
    };
    fs::path folder = fs::path(testing::TempDir()) / "ashwalk_looks";
    for (auto& [file, text, _] : cases) {
        fs::create_directories((folder / file).parent_path());
        std::ofstream(folder / file) << text;
    }
    std::vector<std::string> found;
    {
        LogCapture log;
        Application game{{.content = folder, .simulated = DateTime()}};
        for (auto& more : {Statics<Texts>().GetProblems(), Statics<Texts>().FindFlaws(), Theme::Get().GetProblems(), Figures().Check()})
            found.insert(found.end(), more.begin(), more.end());
    }
    for (auto& [file, _, problem] : cases) {
        auto isNamed = [&](const std::string& one) { return one.find(std::string(file) + ":2:") != one.npos && one.find(problem) != one.npos; };
        if (problem) EXPECT_TRUE(std::ranges::any_of(found, isNamed)) << file;
    }
    if (testing::Test::HasFailure()) for (auto& one : found) std::puts(one.c_str());
    fs::remove_all(folder);
}

}  // namespace
