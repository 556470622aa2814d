// A game with a data folder of its own, which a test can end and start again.
#pragma once
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

class RestartableGame : public testing::Test {
protected:
    std::filesystem::path data = std::filesystem::temp_directory_path() / fmt::format("ashwalk-test-{}", getpid());
    std::unique_ptr<Application> game;

    RestartableGame() { std::filesystem::remove_all(data); }
    ~RestartableGame() override { game = nullptr, std::filesystem::remove_all(data); }

    void Restart(std::string content = "{}") {
        game = nullptr;
        ApplicationOptions options{.content = ASHWALK_ROOT "/tests/engine/content", .data = data, .simulated = DateTime::Parse("2026-01-05T08:00:00")};
        game = std::make_unique<Application>(options);
        Statics<Content>().Add("test.json", std::move(content));
        Statics<Content>().Bind();
        Statics<Content>().EnableAll();
    }
};
