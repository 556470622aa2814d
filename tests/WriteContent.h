// Adds content that only a test has. It can be found at once, and each mistake in it fails the test.
#pragma once
#include "engine/data/Content.h"
#include <gtest/gtest.h>

inline void WriteContent(std::string text) {
    auto& content = Statics<Content>();
    content.Add("test.json", std::move(text));
    content.Bind();
    content.EnableAll();
    for (auto& problem : content.GetProblems()) ADD_FAILURE() << problem;
}
