/*
 * Translates the names that content uses into the places of Paint's arrays.
 */
#include "engine/figure/Paint.h"
#include "engine/data/Registry.h"

REGISTER(Material);

// The order must match the enum Number, as a name's place is its index: "_Saturation" stands third
// and gives 2. The same holds for shadeNames and Shade.
static constexpr std::string_view numberNames[Paint::numberCount] = {"_Highlight", "_Dither", "_Saturation", "_Obscured",
                                                                      "_Hue", "_Overlay", "_Outline", "_Wound", "_Held_Hue", "_UnscaledTime"};
static constexpr std::string_view shadeNames[Paint::shadeCount] = {"_Hue_Color", "_Overlay_Color", "_Outline_Color", "_Aura_Color", "_Held_Hue_Color"};

template <std::size_t count>
static int PlaceOfName(const std::string_view (&names)[count], std::string_view name) {
    auto found = std::ranges::find(names, name);
    return found == std::end(names) ? -1 : int(found - names);
}
int Paint::FindNumber(std::string_view name) { return PlaceOfName(numberNames, name); }
int Paint::FindShade(std::string_view name) { return PlaceOfName(shadeNames, name); }
