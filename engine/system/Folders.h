// The folders in which the program finds its own files, and keeps what it can make anew. An installed program has its files beside it,
// in ../share/ashwalk; any other one finds them in the project that it was built from.
#pragma once
#include <filesystem>

namespace Folders {
const std::filesystem::path& Game();    // with content/, and fonts and icons in node_modules/
const std::filesystem::path& Sounds();  // the rendered sounds
const std::filesystem::path& Made();    // for caches; it exists, and may be written
}  // namespace Folders
