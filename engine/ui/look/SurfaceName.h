// The surface behind an element, as designers write it: one of the theme, "paper" or "Green", or one described in place:
// {"fill": ["#ff8a2a@17", "#ff8a2a@17"], "blur": 560}.
#pragma once
#include "engine/data/Fields.h"
#include <memory>

struct Surface;

struct SurfaceName {
    std::string name;  // empty for a surface that was described in place
    std::shared_ptr<const Surface> look;

    SurfaceName() = default;
    explicit SurfaceName(std::string_view name);  // logs an unknown name, and shows nothing then
    explicit operator bool() const { return look != nullptr; }
    bool operator==(const SurfaceName&) const = default;
};

#include "engine/data/Registry.h"

template <> struct ValueIo<SurfaceName> {
    static void Read(SurfaceName&, const JsonValue&, Reader&);
    static void Write(const SurfaceName& surface, JsonWriter& to, const Names&) { to.Text(surface.name); }
};
