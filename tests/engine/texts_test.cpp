// Numbers and texts as the player reads them.
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include "engine/text/Texts.h"

namespace {

// Goes through a table of values, patterns and the text each pair must give.
TEST(NumberTextTest, FollowsThePattern) {
    struct Case {
        double value;
        const char *pattern, *text;
    };
    // Halves are rounded away from zero, by the decimal digits one would write down: 1.005 gives
    // 1.01, although the nearest double lies slightly below it. A result of zero has no minus
    // sign. An empty pattern gives as many digits as the value needs, and other signs in a pattern
    // are copied: 1.5 with a percent sign stays 1.5.
    const Case cases[] = {
        {0, "0.##", "0"},          {0.123456, "0.####", "0.1235"}, {0.999, "0.#", "1"},     {12.34, "0.#", "12.3"},
        {999.99, "0.#", "1000"},   {2.5, "0", "3"},                {-2.5, "0", "-3"},       {0.125, "0.##", "0.13"},
        {1.005, "0.##", "1.01"},   {0.5, "#.##", ".5"},            {0, "#.##", "0"},        {7, "00", "07"},
        {123, "00", "123"},        {7, "000", "007"},              {0.05, "F2", "0.05"},    {5, "F2", "5.00"},
        {1234567, "N0", "1234567"}, {-0.001, "0.##", "0"},         {1.5, "+0.0%", "+1.5%"}, {1e20, "0", "100000000000000000000"},
        {0.1 + 0.2, "", "0.30000000000000004"}, {12, "", "12"},    {0.004, "F2", "0.00"},   {9.995, "0.00", "10.00"},
        {0.95, "0", "1"},          {0.05, "0", "0"},               {1e-9, "0.##", "0"},     {-12.5, "0.0", "-12.5"},
    };
    // The pair is added to the message, as many lines of the table expect the same text.
    for (auto& [value, pattern, text] : cases) EXPECT_EQ(NumberText(value, pattern), text) << value << " as " << pattern;
}

TEST(FillTextTest, PutsValuesIntoTheirPlaces) {
    EXPECT_EQ(FillText("{0} of {1}", 2, "five"), "2 of five");
    EXPECT_EQ(FillText("0{0:0}:{1:00}", 1, 5.4f), "01:05");
    // The same value may be used twice, each time with a pattern of its own: "0.1" and "0.10"
    // stand next to each other here.
    EXPECT_EQ(FillText("{0}{0:F2}", 0.1f), "0.10.10");
    EXPECT_EQ(FillText("{0} {1}", 30 * 0.67f, 1234567.f), "20.1 1234567") << "what was worked out, too";
    EXPECT_EQ(FillText("{1} {name} {", 1), "{1} {name} {") << "what has no value stays";
    // Doubled braces give a plain brace, so the first mark is not filled in.
    EXPECT_EQ(FillText("{{0}} {0}", 1), "{0} 1");
}

// Has both kinds of text: a title that is filled with one value, and one that takes none. The
// checks below depend on the kind.
struct Sign : ConfigAsset {
    TextWith<1> title;
    LocalizedString about;
    FIELDS(Sign, ConfigAsset, title, about)
};
REGISTER(Sign);

TEST(TextsTest, FollowTheLanguage) {
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    auto& texts = Statics<Texts>();
    texts.Add(JsonDocument("texts.json", R"({
        "Workers": {"en": "{0} workers", "de": "{0} Arbeiter", "fr": "{1} ouvriers"},
        "Dog": {"en": "Dog"},
        "Cat": {"de": "Katze", "xx": "?"},
        "Rest": {"en": "Rest", "fr": "Reposez-vous"}})"));
    ASSERT_EQ(texts.GetProblems().size(), 2u);
    EXPECT_EQ(texts.GetProblems()[1], "texts.json:4:9: \"Cat\" has no English text");
    // The French text asks for {1} where the English one has {0}, so the value would not find its
    // place.
    EXPECT_EQ(texts.FindFlaws()[0], "texts.json:2:9: \"Workers\" has other marks in fr: \"{1} ouvriers\"");
    EXPECT_EQ(texts.FindFlaws()[1], "texts.json:2:9: \"Workers\" has no zh-Hans, zh-Hant, it, ja, ko, pt, ru, es");
    EXPECT_EQ(texts.FindFlaws()[4], "texts.json:5:9: \"Rest\" says \"vous\" to the player in fr, unlike the others");

    auto& content = Statics<Content>();
    content.Add("signs.json", R"({"Sign": {"Good": {"title": "Workers"}, "None": {}, "Bad": {
        "title": "Worker"}, "Mute": {
        "title": "Dog"}, "Open": {
        "about": "Workers"}}})");
    content.Bind();
    // In turn: a key that doesn't exist, a title whose text has no place for its value, and a
    // plain text with a place that nothing fills.
    const char* wrong[] = {"did you mean \"Workers\"?", "leaves out {0}, which is filled in: texts.json:3:9", "has {0}, which nobody fills in: texts.json:2:9"};
    ASSERT_EQ(content.GetProblems().size(), std::size(wrong));
    for (std::size_t i = 0; i < std::size(wrong); ++i) {
        EXPECT_TRUE(content.GetProblems()[i].starts_with(fmt::format("signs.json:{}:", i + 2))) << content.GetProblems()[i];
        EXPECT_NE(content.GetProblems()[i].find(wrong[i]), std::string::npos) << content.GetProblems()[i];
    }

    int changes = 0;
    auto& title = content.Find<Sign>("Good")->title;
    texts.onLanguageChange.Register(content.Find<Sign>("Good"), [&] { ++changes; });
    EXPECT_EQ(title.Get(3), "3 workers");
    texts.SetLanguage(Language::de);
    // Setting the same language again tells nobody, so a single change is counted below.
    texts.SetLanguage(Language::de);
    EXPECT_EQ(title.Get(3), "3 Arbeiter");
    // The plain text of the base, with its mark not filled in.
    EXPECT_EQ(title.LocalizedString::Get(), "{0} Arbeiter");
    // There is no German text for this one, so the English one is shown.
    EXPECT_EQ(texts.Get("Dog"), "Dog");
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(content.Find<Sign>("None")->title.Get(3), "");
}

}  // namespace
