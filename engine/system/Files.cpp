/*
 * Replaces files by way of a fresh copy beside them: write it, sync it, rename it over the old
 * one, sync the folder. Handle wraps the descriptor for each step and turns failures into
 * exceptions, so a failed step stops those after it.
 */
#include "engine/system/Files.h"
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <cerrno>
#include <system_error>

namespace fs = std::filesystem;

namespace {
class Handle {
public:
    // If opening fails, Check throws from the constructor, so the destructor never closes an
    // invalid handle.
    Handle(const fs::path& file, int flags) : file(file), handle(open(file.c_str(), flags | O_CLOEXEC, 0600)) { Check(handle >= 0); }
    ~Handle() { close(handle); }
    Handle(const Handle&) = delete;

    void Write(std::string_view text) {
        // One write may take only a part: of 10 bytes it may accept 4, then the loop goes on with
        // the other 6.
        for (ssize_t size; !text.empty(); text.remove_prefix(std::size_t(size))) Check((size = write(handle, text.data(), text.size())) > 0);
    }
    void Sync() { Check(fsync(handle) == 0); }

private:
    void Check(bool isDone) const {
        if (!isDone) throw std::system_error(errno, std::generic_category(), file.string());
    }
    // Only a reference, so the path must outlive the handle.
    const fs::path& file;
    int handle;
};
}  // namespace

void Files::Sync(const fs::path& file) { Handle(file, O_RDONLY).Sync(); }

void Files::PutInPlace(const fs::path& fresh, const fs::path& file) {
    Sync(fresh);  // else the disk may have the new name before the content
    fs::rename(fresh, file);
    // Makes the rename itself last. The path needs a folder part, as an empty one can't be opened.
    Sync(file.parent_path());
}

void Files::Replace(const fs::path& file, std::string_view text) {
    fs::path fresh = file;
    fresh += ".new";
    fs::create_directories(file.parent_path());
    Handle(fresh, O_WRONLY | O_CREAT | O_TRUNC).Write(text);
    PutInPlace(fresh, file);
}

// Writing into a file keeps its inode number, while Replace brings a new one. Any failure of stat
// gives 0.
std::uint64_t Files::GetId(const fs::path& file) {
    struct stat found;
    return stat(file.c_str(), &found) == 0 ? std::uint64_t(found.st_ino) : 0;
}
