// What nearly every file needs, compiled once. Each file still includes what it uses.
#pragma once
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>
#include <fmt/format.h>
#include <fmt/ranges.h>  // for fmt::join, which older versions of the library also have in format.h
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include "engine/data/Content.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/system/Log.h"
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
