// ./play runs neither the package manager nor ninja while nothing has changed: the player would have to wait for both.
#include "engine/system/Folders.h"
#include <gtest/gtest.h>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace fs = std::filesystem;

/// A project without any code, whose tools only note that they were asked.
struct Play : testing::Test {
    fs::path folder = fs::path(testing::TempDir()) / ("ashwalk-play-" + std::to_string(getpid()));

    void Write(const std::string& file, const std::string& text) {
        fs::create_directories((folder / file).parent_path());
        std::ofstream(folder / file) << text;
        fs::permissions(folder / file, fs::perms::owner_all);
    }
    void SetUp() override {
        for (auto* file : {"play", "tools/prepare.sh"}) {
            fs::create_directories((folder / file).parent_path());
            fs::copy_file(Folders::Game() / file, folder / file);
        }
        for (auto* file : {"CMakeLists.txt", "package.json", "app/main.cpp", "bench/b", "engine/e", "game/g", "tests/t",
                           "content/look/sounds/s"}) Write(file, "");
        Write("node_modules/.package-lock.json", "");
        fs::last_write_time(folder / "package.json", fs::file_time_type::clock::now() - std::chrono::hours(1));
        Write("bin/dpkg-query", "#!/bin/bash\necho packages >>asked\nprintf '%s install ok installed\\n' $*\n");
        Write("bin/ninja", "#!/bin/bash\necho ninja >>asked\n"
                           "printf '#!/bin/sh\\necho played >>asked\\n' >build/release/ashwalk\nchmod +x build/release/ashwalk\n");
    }
    void TearDown() override { fs::remove_all(folder); }

    std::string Start() {
        fs::remove(folder / "asked");
        EXPECT_EQ(std::system(("cd '" + folder.string() + "' && PATH=\"$PWD/bin:$PATH\" ./play").c_str()), 0);
        std::ifstream asked(folder / "asked");
        return {std::istreambuf_iterator(asked), {}};
    }
};

TEST_F(Play, StartsAtOnceUnlessSomethingHasChanged) {
    EXPECT_EQ(Start(), "packages\nninja\nninja\nplayed\n");
    EXPECT_EQ(Start(), "played\n");
    fs::last_write_time(folder / "engine/e", fs::file_time_type::clock::now() + std::chrono::seconds(1));
    EXPECT_EQ(Start(), "packages\nninja\nninja\nplayed\n");
}
