// The 32 layers of objects, and a choice among them. The game names its own: NAMES(Layer, Default, ...) beside an enumeration,
// and REGISTER_LAYERS(Layer) in a source file. Data then says "layer": "Enemy", and ["Hero", "Enemy"] for a choice.
#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

class JsonValue;
class JsonWriter;
class Names;
class Reader;
template <class T> struct ValueIo;

struct LayerMask {
    std::uint32_t bits = ~0u;  // every layer

    constexpr LayerMask() = default;
    constexpr LayerMask(std::uint32_t bits) : bits(bits) {}
    /// The mask of these layers, by number or by the game's own names: Of(9), Of(Layer::Hero, Layer::Enemy).
    static constexpr LayerMask Of(auto... layers) { return ((1u << (int(layers) & 31)) | ...); }
    constexpr bool Has(int layer) const { return bits >> (layer & 31) & 1; }
    constexpr bool operator==(const LayerMask&) const = default;
};

template <> struct ValueIo<LayerMask> {
    static void Read(LayerMask&, const JsonValue&, Reader&);
    static void Write(const LayerMask&, JsonWriter&, const Names&);
};

/// One layer, by its name or its number.
struct LayerNumber {
    int number = 0;
};
template <> struct ValueIo<LayerNumber> {
    static void Read(LayerNumber&, const JsonValue&, Reader&);
    static void Write(const LayerNumber&, JsonWriter&, const Names&);
};

#define REGISTER_LAYERS(Enum) static const bool isRegistered##Enum = RegisterLayers(EnumNames<Enum>())
bool RegisterLayers(const std::vector<std::pair<std::string_view, std::int64_t>>&);
