// A drawing on the screen: {"icon": "Money", "size": 80}, the filling of a bar: {"surface": "emberBar", "filled": 0.4}, what a
// camera sees: {"live": "@HeroPicture"}, or a large drawing of many colours: {"painting": "expeditions/map/northamerica.svg"}.
#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/look/IconLook.h"
#include "engine/ui/look/TextLook.h"
#include "engine/ui/look/Words.h"

class LivePicture;

/// The side from which a picture is filled.
enum class FillFrom : unsigned char { Left, Right, Bottom, Top };
NAMES(FillFrom, Left, Right, Bottom, Top)

class Picture : public Graphic {
public:
    Ref<Sprite> GetSprite() const { return sprite; }
    void SetSprite(const Ref<Sprite>&);
    const std::string& GetIcon() const { return icon; }
    const std::string& GetDrawing() const { return look.drawing; }
    void SetIcon(const std::string& name);  // the name of a Sprite or of a drawing; "" for none
    void SetPictureSurface(const std::string& name) { surface = SurfaceName(name); }
    void SetLive(const Ref<LivePicture>& to) { live = to; }

    float GetFill() const { return filled; }
    void SetFill(float share);  // clamped to 0 to 1
    void SetGrey(bool to) { grey = to; }

    void FindMistakes(Mistakes&) const;
    FIELDS(Picture, Graphic, icon, surface, live, painting, ink, filled, from, grey, outlined)
    OPERATIONS(Picture, SetSprite, SetIcon, SetFill, SetGrey)

protected:
    void OnCreate() override;
    float MeasureWidth() override;
    float FitHeight(float width) override;
    void Draw(Brush&, const Rect& room) override;

private:
    IconWord icon;
    SurfaceName surface;
    Ref<LivePicture> live;
    std::string painting;  // an SVG file in content/; the surface is shown until it is painted
    InkName ink;
    float filled = 1;
    FillFrom from = FillFrom::Left;
    bool grey = false;
    bool outlined = true;

    Ref<Sprite> sprite;
    IconLook look;
};
