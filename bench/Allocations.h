// How often the program has asked for memory: what runs in every frame should not.
#pragma once
#include <cstdint>

std::int64_t CountAllocations();
