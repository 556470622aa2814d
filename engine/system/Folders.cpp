/*
 * Works out once, from where the executable lies, which folders hold the content, the sounds and
 * the files made while running. An installed layout comes first, then a project's build folder,
 * then the paths fixed at build time.
 */
#include "engine/system/Folders.h"
#include <cstdlib>

namespace fs = std::filesystem;

namespace {

/// The user's cache folder. A relative one counts as none.
fs::path FindCache() {
    if (const char* folder = std::getenv("XDG_CACHE_HOME"); folder && *folder == '/') return fs::path(folder) / "ashwalk";
    if (const char* home = std::getenv("HOME"); home && *home == '/') return fs::path(home) / ".cache/ashwalk";
    return fs::temp_directory_path() / "ashwalk";
}

struct Found {
    // Stay in use if neither place below has a content folder.
    fs::path game = ASHWALK_ROOT, sounds = ASHWALK_BUILD "/sounds", made = ASHWALK_BUILD;

    Found() {
        std::error_code ignored;
        const fs::path beside = fs::read_symlink("/proc/self/exe", ignored).parent_path();
        // From /usr/bin/game, installed is /usr/share/ashwalk; from /src/build/debug/game, project
        // is /src.
        const fs::path installed = beside.parent_path() / "share/ashwalk", project = beside.parent_path().parent_path();
        if (fs::exists(installed / "content", ignored)) {
            game = installed;
            sounds = installed / "sounds";
            made = FindCache();
        } else if (fs::exists(project / "content", ignored)) {
            game = project;
            sounds = beside / "sounds";
            made = beside;
        }
        // A failure here goes unreported and shows only when something is written there.
        fs::create_directories(made, ignored);
    }
};

const Found& Find() {
    // Built at the first call, so later changes to the environment have no effect.
    static const Found found;
    return found;
}

}  // namespace

const fs::path& Folders::Game() { return Find().game; }
const fs::path& Folders::Sounds() { return Find().sounds; }
const fs::path& Folders::Made() { return Find().made; }
