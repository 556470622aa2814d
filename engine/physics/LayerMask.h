// A choice among the 32 layers of objects. Data lists them, [9, 12], or gives the sum of their bits, 512.
#pragma once
#include <cstdint>

class JsonValue;
class JsonWriter;
class Names;
class Reader;
template <class T> struct ValueIo;

struct LayerMask {
    std::uint32_t bits = ~0u;  // every layer

    constexpr LayerMask() = default;
    constexpr LayerMask(std::uint32_t bits) : bits(bits) {}
    static constexpr LayerMask Of(int layer) { return 1u << (layer & 31); }
    constexpr bool Has(int layer) const { return bits >> (layer & 31) & 1; }
    constexpr bool operator==(const LayerMask&) const = default;
};

template <> struct ValueIo<LayerMask> {
    static void Read(LayerMask&, const JsonValue&, Reader&);
    static void Write(const LayerMask&, JsonWriter&, const Names&);
};
