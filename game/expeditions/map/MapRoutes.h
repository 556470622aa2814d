// The ways of those who are out, in dots on the paper map: from the camp to each place, and where on it they are. The first half of
// their time leads them there, the second one home.
#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/look/IconLook.h"
#include "engine/ui/look/TextLook.h"

class MapRoutes : public Graphic {
public:
    Vector2 camp{0};              // on the map, as all positions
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
