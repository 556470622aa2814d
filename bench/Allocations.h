// Counts how often the program allocates memory: code that runs in every frame should not.
#pragma once
#include <cstdint>

std::int64_t CountAllocations();
