/*
 * Turns icon names into looks and judges whether a name can be drawn. A Sprite goes before a
 * drawing of the same name, in IconLook::Of as in JudgeIcon.
 */
#include "engine/ui/Sprite.h"
#include "engine/data/Content.h"
#include "engine/ui/draw/Drawings.h"
#include "engine/ui/look/IconLook.h"

REGISTER(Sprite);

IconLook IconLook::Of(const std::string& name) {
    const Sprite* sprite = Statics<Content>().Find<Sprite>(name);
    return sprite ? Of(*sprite) : IconLook{name, {}, {}, true};
}
IconLook IconLook::Of(const Sprite& sprite) {
    // Without a lower colour the upper one serves for both, giving an even fill.
    return {sprite.icon, sprite.above.color, sprite.below.isSet ? sprite.below.color : sprite.above.color, sprite.IsSilhouette()};
}

std::string JudgeDrawing(std::string_view name) {
    auto& drawings = Statics<Drawings>();
    return drawings.Find(name).empty() ? fmt::format("there is no drawing \"{}\"{}", name, drawings.Suggest(name)) : "";
}
std::string JudgeIcon(std::string_view name) { return Statics<Content>().Find<Sprite>(name) ? "" : JudgeDrawing(name); }
