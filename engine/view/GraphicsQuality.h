// The graphics quality: how much a picture may cost. The levels are in content/startup/quality.json, the best first; drawing code
// reads the present one: GraphicsQuality::Now().shadows.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Statics.h"

struct GraphicsLevel {
    float resolution = 1;  // of the world, as a share of the window's; the interface is always drawn in full
    bool shadows = true;
    float effects = 1;     // the share of an effect's particles that is shown
    FIELDS(GraphicsLevel, NoBase, resolution, shadows, effects)
};

class GraphicsLevels : public ConfigAsset {
public:
    std::vector<GraphicsLevel> levels;
    int usual = 0;  // the index of the level that a new game begins with
    FIELDS(GraphicsLevels, ConfigAsset, levels, usual)
};

/// Statics<GraphicsQuality>().
class GraphicsQuality {
public:
    GraphicsQuality();

    int CountLevels() const { return int(levels.size()); }  // at least one
    int GetLevel() const { return level; }
    void SetLevel(int);  // clamped to the existing levels

    static const GraphicsLevel& Now() {
        auto& quality = Statics<GraphicsQuality>();
        return quality.levels[quality.level];
    }

    int targetFrameRate = 60;  // pictures a second, as far as the display's refresh rate allows (Rhythm)

private:
    std::vector<GraphicsLevel> levels;
    int level = 0;
};
