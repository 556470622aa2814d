// How far two pictures of one size are from each other: 0 to 255, on average.
#pragma once
#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>
#include <cstdint>
#include <filesystem>
#include <memory>

// Averages the absolute differences of three bytes per pixel. If a picture is missing or the sizes
// differ, the test fails but goes on, with the greatest distance, 255.
inline double GetDifference(const std::filesystem::path& one, const std::filesystem::path& other) {
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    Surface left(IMG_Load(one.c_str()), SDL_FreeSurface), right(IMG_Load(other.c_str()), SDL_FreeSurface);
    bool areAlike = left && right && left->w == right->w && left->h == right->h;
    EXPECT_TRUE(areAlike) << one << " and " << other << " are no pictures of one size";
    if (!areAlike) return 255;
    double sum = 0;
    int values = left->w * left->h * 3;
    for (int i = 0; i < values; ++i) {
        // Rows may be padded, so they begin at multiples of pitch. With width 2 and pitch 8, i = 7
        // is byte 1 of row 1, at 8 + 1 = 9.
        auto at = [i](const Surface& from) { return static_cast<std::uint8_t*>(from->pixels)[i / (from->w * 3) * from->pitch + i % (from->w * 3)]; };
        sum += std::abs(at(left) - at(right));
    }
    return sum / values;
}
