// How much the picture may cost. The levels stand in content/startup/quality.json, the best first; whoever draws asks for
// the present one: GraphicsQuality::Now().shadows.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Statics.h"

struct GraphicsLevel {
    float resolution = 1;  // of the world's picture, as a share of the window's; letters stay sharp
    bool shadows = true;
    float effects = 1;     // the share of an effect's particles that is shown
    FIELDS(GraphicsLevel, NoBase, resolution, shadows, effects)
};

class GraphicsLevels : public ConfigAsset {
public:
    std::vector<GraphicsLevel> levels;
    int usual = 0;  // where a game begins
    FIELDS(GraphicsLevels, ConfigAsset, levels, usual)
};

/// Statics<GraphicsQuality>().
class GraphicsQuality {
public:
    GraphicsQuality();

    int CountLevels() const { return int(levels.size()); }  // at least one
    int GetLevel() const { return level; }
    void SetLevel(int);  // kept within those that there are

    static const GraphicsLevel& Now() {
        auto& quality = Statics<GraphicsQuality>();
        return quality.levels[quality.level];
    }

    int targetFrameRate = 60;  // so many pictures a second, as far as the display's own rhythm allows (Rhythm)

private:
    std::vector<GraphicsLevel> levels;
    int level = 0;
};
