// Draws the route of each expedition that is away as a dotted line on the map, from the camp to its city, with a marker where
// the team is. In the first half of its time the team goes there, in the second half it returns.
#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/look/IconLook.h"
#include "engine/ui/look/TextLook.h"

class MapRoutes : public Graphic {
public:
    Vector2 camp{0};              // the camp's position on the map, as in ExpeditionMapPositions
    SurfaceName ahead, behind, disc;
    InkName ink;
    std::string marker = "walk";

    FIELDS(MapRoutes, Graphic, camp, ahead, behind, disc, ink, marker)

protected:
    void OnCreate() override;
    float MeasureWidth() override { return 0; }
    float FitHeight(float) override { return 0; }
    void Draw(Brush&, const Rect& room) override;

private:
    void DrawWay(Brush&, Vector2 from, Vector2 to, float progress) const;
    IconLook look;
};
