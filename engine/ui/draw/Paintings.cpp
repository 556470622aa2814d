#include "engine/ui/draw/Paintings.h"
#include "engine/system/Application.h"
#include "engine/system/Folders.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include "engine/view/draw/Shader.h"
#include <SDL2/SDL_image.h>
#include <epoxy/gl.h>
#include <algorithm>
#include <cmath>
#include <filesystem>

Paintings::~Paintings() {
    for (auto& [name, sizes] : all)
        for (auto& [width, size] : sizes) glDeleteTextures(1, &size.texture);
}

std::string Paintings::FindFile(const std::string& name) {
    std::string file = Folders::Game() / "content" / name;
    return std::filesystem::is_regular_file(file) ? file : "";
}

unsigned Paintings::Get(const std::string& name, float pixelsWide) {
    int wanted = step * std::clamp(int(std::ceil(pixelsWide / step - 0.1f)), 1, mostSteps);  // up to a tenth larger still looks sharp
    auto& sizes = all[name];
    auto [place, isNew] = sizes.try_emplace(wanted);
    if (isNew) place->second.coming = std::async(std::launch::async, Paint, FindFile(name), wanted);
    place->second.lastUse = Time::Unscaled();
    bool isSeen = pixelsWide > 32;  // a tiny picture only has its painting prepared
    bool waits = isSeen && Application::Get().GetOptions().simulated;  // simulated frames take less than their time: wait for the painting
    auto isPainted = [](auto& coming) { return coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready; };
    for (auto& [width, size] : sizes)
        if (size.coming.valid() && (waits || isPainted(size.coming))) size.texture = Send(size.coming.get());
    if (place->second.texture) return place->second.texture;
    for (auto size = sizes.rbegin(); size != sizes.rend(); ++size) if (size->second.texture) return size->second.texture;
    return 0;
}

void Paintings::DropUnused() {
    for (auto& [name, sizes] : all)
        std::erase_if(sizes, [&](auto& one) {
            auto& [width, size] = one;
            bool isOld = size.texture && width != sizes.begin()->first && size.lastUse < Time::Unscaled() - 60;
            if (isOld) glDeleteTextures(1, &size.texture);
            return isOld;
        });
}

/// Runs on another thread.
Paintings::Sheet Paintings::Paint(std::string file, int width) {
    SDL_RWops* source = SDL_RWFromFile(file.c_str(), "rb");
    SDL_Surface* image = source ? IMG_LoadSizedSVG_RW(source, width, 0) : nullptr;
    if (source) SDL_RWclose(source);
    if (!image) return {};
    Sheet sheet{image->w, image->h, std::vector<std::uint32_t>(std::size_t(image->w) * std::size_t(image->h))};
    for (int y = 0; y < image->h; ++y) {
        auto* row = reinterpret_cast<const std::uint32_t*>(static_cast<std::uint8_t*>(image->pixels) + (image->h - 1 - y) * image->pitch);
        std::copy_n(row, image->w, sheet.pixels.begin() + std::ptrdiff_t(y) * image->w);
    }
    SDL_FreeSurface(image);
    return sheet;
}

unsigned Paintings::Send(const Sheet& sheet) {
    if (sheet.pixels.empty()) {
        Log::Error("a painting can't be read");
        return 0;
    }
    unsigned texture = 0;
    glGenTextures(1, &texture);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, texture);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    SmoothTexture(GL_TEXTURE_2D);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, sheet.width, sheet.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, sheet.pixels.data());
    for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    glActiveTexture(GL_TEXTURE0);
    return texture;
}
