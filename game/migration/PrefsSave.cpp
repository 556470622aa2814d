#include "game/migration/PrefsSave.h"
#include <fmt/format.h>
#include <stdexcept>

void PrefsSave::Refuse(std::string_view key, const std::string& problem) {
    throw std::runtime_error(fmt::format("{} can't be read: {}", key, problem));
}
