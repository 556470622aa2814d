// Files that outlast a power cut: who finds one finds all of it, the old or the new.
#pragma once
#include <cstdint>
#include <filesystem>
#include <string_view>

namespace Files {

// All wait for the disk itself, and throw when it refuses.
void Sync(const std::filesystem::path& file);
void Replace(const std::filesystem::path& file, std::string_view text);
void PutInPlace(const std::filesystem::path& fresh, const std::filesystem::path& file);

/// Another number when another file lies in its place; 0 if there is none.
std::uint64_t GetId(const std::filesystem::path& file);

}  // namespace Files
