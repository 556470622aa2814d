// A small picture that content refers to by name, and that texts show with <sprite name=Money>: a drawing in two colours.
//   "Sprite": {"Money": {"icon": "money-stack", "above": "#c3e37a", "below": "#6fa832"}}
// An "icon" names a Sprite or a drawing itself: {"icon": "Money"}, {"icon": "cog"}.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/ui/look/Tint.h"
#include "engine/ui/look/Words.h"

class Sprite : public ConfigAsset {
public:
    DrawingWord icon;   // a drawing of the icon set, or of the theme
    Tint above, below;  // its gradient. Without colours it is a silhouette, drawn in the ink of the place that shows it

    bool IsSilhouette() const { return !above.isSet; }
    FIELDS(Sprite, ConfigAsset, icon, above, below)
    void FindMistakes(Mistakes& mistakes) const { if (icon.empty()) mistakes.Add("icon", "it shows nothing"); }
};
