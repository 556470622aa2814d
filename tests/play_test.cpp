// ./play runs neither the package manager nor ninja while nothing has changed: the player would have to wait for both. Where one of them
// fails, the player reads why.
#include "engine/system/Folders.h"
#include <gtest/gtest.h>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace fs = std::filesystem;

/// A project without any code, whose tools only note that they were asked.
struct Play : testing::Test {
    // The process id keeps test programs that run at the same time apart. Tests within one process
    // share the name, so TearDown has to remove the folder before the next SetUp copies into it.
    fs::path folder = fs::path(testing::TempDir()) / ("ashwalk-play-" + std::to_string(getpid()));

    // Replaces what the file held and makes it executable, since the fake tools are started as
    // programs through PATH.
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
        fs::create_directory(folder / "bin");
        // The link's target is relative to bin, so it still leads to ./play after a test has
        // renamed the whole folder.
        fs::create_symlink("../play", folder / "bin/ashwalk");
        // Makes package.json an hour older than the .package-lock.json written above, so the
        // installed packages look up to date.
        fs::last_write_time(folder / "package.json", fs::file_time_type::clock::now() - std::chrono::hours(1));
        // Notes go to `asked` in the current folder. Start reads them from the project's folder
        // though it starts in bin, so ./play has to change there first.
        Write("bin/dpkg-query", "#!/bin/bash\necho packages >>asked\nprintf '%s install ok installed\\n' $*\n");
        // Leaves behind a cache that names the folder it ran in, and a fake game that only notes
        // "played".
        Write("bin/ninja", "#!/bin/bash\necho ninja >>asked\n"
                           "echo CMAKE_CACHEFILE_DIR:INTERNAL=$PWD/build/release >build/release/CMakeCache.txt\n"
                           "printf '#!/bin/sh\\necho played >>asked\\n' >build/release/ashwalk\nchmod +x build/release/ashwalk\n");
    }
    void TearDown() override { fs::remove_all(folder); }

    /// By a link in another folder, as the player may have one.
    std::string Start() {
        fs::remove(folder / "asked");
        // With bin first in PATH, the fake tools win over installed ones. The quotes are needed
        // once the folder's name has a space.
        EXPECT_EQ(std::system(("cd '" + folder.string() + "/bin' && PATH=\"$PWD:$PATH\" ./ashwalk").c_str()), 0);
        std::ifstream asked(folder / "asked");
        return {std::istreambuf_iterator(asked), {}};
    }
};

TEST_F(Play, StartsAtOnceUnlessSomethingHasChanged) {
    EXPECT_EQ(Start(), "packages\nninja\nninja\nplayed\n");
    EXPECT_EQ(Start(), "played\n");
    // The file's time stays in the future after the build, yet the start after the next one must
    // not build again.
    fs::last_write_time(folder / "engine/e", fs::file_time_type::clock::now() + std::chrono::hours(1));  // the clock was wrong
    EXPECT_EQ(Start(), "packages\nninja\nninja\nplayed\n");
    EXPECT_EQ(Start(), "played\n");
    fs::path moved = folder.string() + " (moved)";  // CMake's files name the old place
    fs::rename(folder, moved);
    folder = moved;
    EXPECT_EQ(Start(), "packages\nninja\nninja\nplayed\n");
}

TEST_F(Play, SaysWhyItCantStart) {
    auto fail = [&] {
        // Joins both output streams, so a reason counts wherever it is printed.
        FILE* output = popen(("cd '" + folder.string() + "' && PATH=\"$PWD/bin:$PATH\" ./play 2>&1").c_str(), "r");
        std::string said(10000, '\0');
        said.resize(fread(said.data(), 1, said.size(), output));
        EXPECT_NE(pclose(output), 0);
        return said;
    };
    Write("bin/sudo", "#!/bin/sh\nexec \"$@\"\n");
    Write("bin/npm", "#!/bin/sh\necho 'npm error code E1'\necho 'npm error network no answer'\nexit 1\n");
    // Without this file the packages count as not installed, so npm is asked and fails. Only its
    // second line may follow the question.
    fs::remove(folder / "node_modules/.package-lock.json");
    EXPECT_NE(fail().find("online?\nnpm error network no answer\n"), std::string::npos);
    // Without an answer the system packages count as missing. Of apt-get's two lines, the warning
    // must not come between dpkg's line and the error.
    Write("bin/dpkg-query", "#!/bin/sh\n");
    Write("bin/dpkg", "#!/bin/sh\necho \"E: dpkg $*\"\n");  // finishes what was interrupted, and asks nothing
    Write("bin/apt-get", "#!/bin/sh\necho 'W: this is old'\necho 'E: the disk is full'\nexit 100\n");
    EXPECT_NE(fail().find("install them.\nE: dpkg --force-confold --configure -a\nE: the disk is full\n"), std::string::npos);
    fs::path unfit = folder.string() + " [1]";
    fs::rename(folder, unfit);
    folder = unfit;
    EXPECT_NE(fail().find("Rename it: " + unfit.string()), std::string::npos);
}
