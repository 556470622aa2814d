#include "engine/system/Folders.h"
#include <cstdlib>

namespace fs = std::filesystem;

namespace {

/// The player's own folder for what any program can make anew.
fs::path FindCache() {
    if (const char* folder = std::getenv("XDG_CACHE_HOME"); folder && *folder) return fs::path(folder) / "ashwalk";
    if (const char* home = std::getenv("HOME"); home && *home) return fs::path(home) / ".cache/ashwalk";
    return fs::temp_directory_path() / "ashwalk";
}

struct Found {
    fs::path game = ASHWALK_ROOT, sounds = ASHWALK_BUILD "/sounds", made = ASHWALK_BUILD;

    Found() {
        std::error_code ignored;
        const fs::path installed = fs::read_symlink("/proc/self/exe", ignored).parent_path().parent_path() / "share/ashwalk";
        if (fs::exists(installed / "content", ignored)) game = installed, sounds = installed / "sounds", made = FindCache();
        fs::create_directories(made, ignored);
    }
};

const Found& Find() {
    static const Found found;
    return found;
}

}  // namespace

const fs::path& Folders::Game() { return Find().game; }
const fs::path& Folders::Sounds() { return Find().sounds; }
const fs::path& Folders::Made() { return Find().made; }
