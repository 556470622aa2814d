// A picture that the game's data refer to, and texts show with <sprite name=Money>: a drawing in two colours.
//   "Sprite": {"Money": {"icon": "money-stack", "above": "#c3e37a", "below": "#6fa832"}}
// A node may name one, or a drawing itself: {"icon": "Money"}, {"icon": "cog"}.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/ui/look/Tint.h"
#include "engine/ui/look/Words.h"

class Sprite : public ConfigAsset {
public:
    DrawingWord icon;   // a drawing of the icon set, or of the theme
    Tint above, below;  // without colours it is a silhouette, and takes the ink of the place where it is shown

    bool IsSilhouette() const { return !above.isSet; }
    FIELDS(Sprite, ConfigAsset, icon, above, below)
    void FindMistakes(Mistakes& mistakes) const { if (icon.empty()) mistakes.Add("icon", "it shows nothing"); }
};
