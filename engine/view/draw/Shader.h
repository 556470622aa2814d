// Wrappers for OpenGL: a shader program, and a texture to draw into.
#pragma once
#include "engine/object/Math.h"
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

/// Thrown where the graphics card lacks what the game needs. Its text also says how the player can draw without the card.
struct WeakGraphics : std::runtime_error {
    explicit WeakGraphics(const std::string& why);
};

class Shader {
public:
    /// Throws WeakGraphics with the driver's message if it does not compile.
    Shader(std::string_view name, std::string_view vertex, std::string_view fragment, std::string_view defines = "");
    ~Shader();
    Shader(const Shader&) = delete;

    void Use() const;
    // These set uniforms; call Use() first.
    void SetTexture(const char* uniform, int unit) const;
    void Set(const char* uniform, float) const;
    void Set(const char* uniform, Vector2) const;
    void Set(const char* uniform, Vector3) const;
    void Set(const char* uniform, const Matrix&) const;
    void Set(const char* uniform, std::span<const Vector3>) const;
    void Set(const char* uniform, std::span<const Vector4>) const;

private:
    unsigned program;
};

/// Mixes neighbouring texels of the bound texture wherever it is larger or smaller on the screen. To be called before the texture gets
/// its size: else the driver also makes room for mipmaps.
void SmoothTexture(unsigned kind);

/// A texture that can be drawn into and then read.
class DrawTarget {
public:
    explicit DrawTarget(bool hasDepth = true) : hasDepth(hasDepth) {}  // without depth it can only take flat pictures
    ~DrawTarget();
    DrawTarget(const DrawTarget&) = delete;

    void Begin(Vector2Int size);  // binds it for drawing, resized if need be
    Vector2Int GetSize() const { return size; }
    unsigned GetTexture() const { return texture; }
    unsigned GetFrame() const { return frame; }

private:
    bool hasDepth;
    Vector2Int size{0};
    unsigned frame = 0, texture = 0, depth = 0;
};
