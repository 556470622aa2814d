// What the content check says of a screen names the line that a person wrote.
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include "engine/system/Folders.h"
#include "engine/text/Texts.h"
#include "engine/ui/layout/ScreenCheck.h"
#include <gtest/gtest.h>

TEST(ScreenCheckTest, SaysWhereAWordIsWritten) {
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    auto& content = Statics<Content>();
    content.Add("screen.json", R"({"Template": {"Made": {"layers": [
        {"text": "Unspeakable", "size": [60, 40]},
        {"name": "Far", "layers": [], "Button": {}, "size": 90, "at": [1, 0], "shift": [300, 0]}]}}})");
    content.Bind();
    auto found = ScreenCheck().Run();
    ASSERT_EQ(found.size(), Texts::languageCount + 2) << "in every language, and in a small and a wide window";
    EXPECT_TRUE(found[0].starts_with("screen.json:2:18: Made, de: \"Unspeakable\" is too long")) << found[0];
    EXPECT_TRUE(found.back().starts_with("screen.json:3:18: Made: no finger gets at")) << found.back();
}
