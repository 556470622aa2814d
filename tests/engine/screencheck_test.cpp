// What the content check says of a screen names the line that a person wrote.
#include "engine/system/Application.h"
#include "engine/ui/layout/ScreenCheck.h"
#include <gtest/gtest.h>
#include <filesystem>
#include <fstream>
#include <unistd.h>

TEST(ScreenCheckTest, SaysWhereAWordIsWritten) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("ashwalk-check-" + std::to_string(getpid())) / "content";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "screen.json") << "{\"Template\": {\n\"Made\": {\"column\": [{\"icon\": \"nothing-like-it\"}, {\"text\": \"camp.Nothing\"}]}}}";
    {
        Application game{{.content = folder, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
        auto found = ScreenCheck().Run();
        ASSERT_EQ(found.size(), 2u);
        EXPECT_TRUE(found[0].starts_with("content/screen.json:2:30: there is no drawing")) << found[0];
        EXPECT_TRUE(found[1].starts_with("content/screen.json:2:59: there is no text")) << found[1];
    }
    std::filesystem::remove_all(folder.parent_path());
}
