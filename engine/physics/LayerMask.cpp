#include "engine/physics/LayerMask.h"
#include "engine/data/Registry.h"

void ValueIo<LayerMask>::Read(LayerMask& mask, const JsonValue& from, Reader& reader) {
    if (from.GetKind() != JsonKind::List) return ValueIo<std::uint32_t>::Read(mask.bits, from, reader);
    std::vector<int> layers;
    ValueIo<std::vector<int>>::Read(layers, from, reader);
    mask.bits = 0;
    for (int layer : layers) {
        if (layer < 0 || layer > 31) reader.AddProblem(from, "layers go from 0 to 31");
        else mask.bits |= LayerMask::Of(layer).bits;
    }
}

void ValueIo<LayerMask>::Write(const LayerMask& mask, JsonWriter& to, const Names&) { to.Whole(mask.bits); }
