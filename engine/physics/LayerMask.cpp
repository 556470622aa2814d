#include "engine/physics/LayerMask.h"
#include "engine/data/Registry.h"

static const EnumTable*& LayerNames() {
    static const EnumTable* names = nullptr;
    return names;
}
bool RegisterLayers(const EnumTable& names) { LayerNames() = &names; return true; }

void ValueIo<LayerNumber>::Read(LayerNumber& layer, const JsonValue& from, Reader& reader) {
    static const EnumTable none;
    if (from.GetKind() == JsonKind::Text) {
        if (auto number = reader.ReadEnum(from, LayerNames() ? *LayerNames() : none, "layer")) layer.number = int(*number);
    } else if (reader.Expect(from, JsonKind::Whole, "a layer")) {
        if (from.GetWhole() >= 0 && from.GetWhole() < 32) layer.number = int(from.GetWhole());
        else reader.AddProblem(from, "layers go from 0 to 31");
    }
}
void ValueIo<LayerNumber>::Write(const LayerNumber& layer, JsonWriter& to, const Names&) { to.Whole(layer.number); }

void ValueIo<LayerMask>::Read(LayerMask& mask, const JsonValue& from, Reader& reader) {
    if (from.GetKind() == JsonKind::Whole) return ValueIo<std::uint32_t>::Read(mask.bits, from, reader);
    std::vector<LayerNumber> layers(1);
    if (from.GetKind() == JsonKind::List) reader.Read(layers, from);
    else reader.Read(layers[0], from);
    mask.bits = 0;
    for (LayerNumber layer : layers) mask.bits |= LayerMask::Of(layer.number).bits;
}
void ValueIo<LayerMask>::Write(const LayerMask& mask, JsonWriter& to, const Names&) { to.Whole(mask.bits); }
