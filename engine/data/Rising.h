// Reports each element of a list that is less than the one before: ExpectRising(mistakes, "UsesToUpgrade", UsesToUpgrade).
#pragma once
#include "engine/data/Fields.h"
#include <fmt/format.h>
#include <functional>

template <class List, class Get = std::identity>
void ExpectRising(Mistakes& mistakes, std::string_view field, const List& list, Get get = {}) {
    for (std::size_t i = 1; i < list.size(); ++i)
        if (std::invoke(get, list[i]) < std::invoke(get, list[i - 1]))
            mistakes.Add(fmt::format("{}/{}", field, i), "is less than the one before it, but the list must rise");
}
