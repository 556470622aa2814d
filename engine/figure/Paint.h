// Values that change how a single figure looks, such as a flash after a hit. Code and tweens set them by name on its FigureModel.
//
//   _Highlight        0 to 1: a flash of light, after a hit           _Dither      from 1, whole, to 0, dissolved
//   _Saturation       from 0, its own colours, to 1, grey             _Obscured    1: a black silhouette
//   _Hue, _Hue_Color  1: tinted          _Overlay, _Overlay_Color     0 to 1: covered by a colour
//   _Wound            0 to 1: the worse it is hurt, the redder
//   _Outline, _Outline_Color  1: a line runs round it                 _Aura_Color  a glow round it, by its opacity
//   _Held_Hue, _Held_Hue_Color  0 to 1: what it has in its hands glows
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"
#include <array>

class Paint {
public:
    enum Number { Highlight, Dither, Saturation, Obscured, Hue, Overlay, Outline, Wound, HeldHue, UnscaledTime, numberCount };
    enum Shade { HueColor, OverlayColor, OutlineColor, AuraColor, HeldHueColor, shadeCount };

    std::array<float, numberCount> numbers{0, 1, 0, 0, 0, 0, 0, 0, 0, 0};
    std::array<Color, shadeCount> shades{Color{1, 0.2f, 0.1f}, {}, Color{0.08f, 0.07f, 0.1f}, Color{1, 1, 1, 0}, Color{1, 0.2f, 0.1f}};

    static int FindNumber(std::string_view name);  // -1 for an unknown name
    static int FindShade(std::string_view name);
};

/// A named set of such values, which designers give to figures as a whole.
class Material : public ConfigAsset {
public:
    OrderedMap<std::string, float> numbers;
    OrderedMap<std::string, Color> colors;
    FIELDS(Material, ConfigAsset, numbers, colors)
};
