// What stands in one folder and is met in another.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/shared/SharedVariable.h"
#include "engine/system/Application.h"
#include "tests/WriteContent.h"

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

class ContentTest : public testing::Test {
protected:
    Application game{{.content = ASHWALK_ROOT "/tests/engine/content", .simulated = DateTime()}};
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
        {"Bar/Rows", "[]", "there is no node \"Rows\"; did you mean \"Row\"?"},
        {"Bar/Row.flgs", "[]", "there is no list \"flgs\"; did you mean \"flags\"?"},
        {"Bar/Row", "[]", "it takes a list"},
        {"Bar/Row.flags", "{}", "it takes a list"},
    };
    for (auto& [to, add, _] : cases) joins += std::string("\n{\"to\": \"") + to + "\", \"add\": " + add + "},";
    content.Add("guests.json", "{\"joins\": [" + joins + "]}");
    content.Add("host.json", R"({"Template": {"Bar": {"children": [{"name": "Row", "Collector": {"flags": []}}]}}})");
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
    ASSERT_EQ(content.CheckTemplates().size(), 1u);
    EXPECT_TRUE(content.CheckTemplates()[0].starts_with("guests.json:3:")) << content.CheckTemplates()[0];
}

}  // namespace
