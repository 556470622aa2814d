// Writes files so that they survive a power cut: afterwards a file is complete, with either its old or its new content.
#pragma once
#include <cstdint>
#include <filesystem>
#include <string_view>

namespace Files {

// All wait until the disk has written, and throw if it can't.
void Sync(const std::filesystem::path& file);
void Replace(const std::filesystem::path& file, std::string_view text);
void PutInPlace(const std::filesystem::path& fresh, const std::filesystem::path& file);  // renames `fresh` to `file`

/// A number that changes when another file takes its place; 0 if there is no file.
std::uint64_t GetId(const std::filesystem::path& file);

}  // namespace Files
