// A program on the graphics card, and the buffers that feed it.
#pragma once
#include "engine/object/Math.h"
#include <span>
#include <string>
#include <string_view>

class Shader {
public:
    /// Throws with the card's own words when it does not compile.
    Shader(std::string_view name, std::string_view vertex, std::string_view fragment, std::string_view defines = "");
    ~Shader();
    Shader(const Shader&) = delete;

    void Use() const;
    // Of the program in use.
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

/// A picture to draw into and to read from.
class DrawTarget {
public:
    explicit DrawTarget(bool hasDepth = true) : hasDepth(hasDepth) {}  // without it, only whole pictures are copied into it
    ~DrawTarget();
    DrawTarget(const DrawTarget&) = delete;

    void Begin(Vector2Int size);  // binds it, in that size
    Vector2Int GetSize() const { return size; }
    unsigned GetTexture() const { return texture; }
    unsigned GetFrame() const { return frame; }

private:
    bool hasDepth;
    Vector2Int size{0};
    unsigned frame = 0, texture = 0, depth = 0;
};
