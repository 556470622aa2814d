// Where the program finds its own files, and leaves what it can make anew. An installed program has them beside it, in
// ../share/ashwalk; any other one finds them in the project that it was built from.
#pragma once
#include <filesystem>

namespace Folders {
const std::filesystem::path& Game();    // with content/, and fonts and icons in node_modules/
const std::filesystem::path& Sounds();  // rendered
const std::filesystem::path& Made();    // may be written; is there
}  // namespace Folders
