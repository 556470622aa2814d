/*
 * Paints up to four layers into one room: a painting or else a surface, then a live picture, then
 * an icon. The icon's name is turned into a look when it is set or when the picture is created, so
 * Draw needs no lookup for it; whoever changes the icon must change sprite and look with it.
 */
#include "engine/ui/Picture.h"
#include "engine/ui/draw/Brush.h"
#include "engine/ui/draw/Paintings.h"
#include "engine/view/camera/LivePicture.h"

REGISTER_LOOK(Picture);

static constexpr float usualSide = 88;  // units: the side of an icon that says no size

void Picture::OnCreate() {
    Graphic::OnCreate();
    if (!ink.look) ink = InkName("icon");
    // A sprite that was set earlier has brought its own look, which a lookup by name would
    // replace.
    if (!sprite) look = IconLook::Of(icon);
}

void Picture::FindMistakes(Mistakes& mistakes) const {
    if (!painting.empty() && Paintings::FindFile(painting).empty()) mistakes.Add("painting", fmt::format("there is no content/{}", painting));
}

void Picture::SetSprite(const Ref<Sprite>& to) {
    sprite = to;
    icon = to ? to->name : "";
    look = to ? IconLook::Of(*to) : IconLook();
}
void Picture::SetIcon(const std::string& name) {
    if (icon == name) return;
    icon = name;
    sprite = nullptr;
    look = IconLook::Of(icon);
}
void Picture::SetFill(float share) { filled = std::clamp(share, 0.f, 1.f); }

float Picture::MeasureWidth() { return icon.empty() ? 0 : usualSide; }
float Picture::FitHeight(float width) { return icon.empty() ? 0 : width; }

static Rect Part(const Rect& whole, float share, FillFrom from) {
    Rect part = whole;
    if (from == FillFrom::Left || from == FillFrom::Right) part.width *= share;
    else part.height *= share;
    // A share of 0.25 leaves 50 of a width of 200; filled from the right, these begin 150 further
    // on.
    if (from == FillFrom::Right) part.x += whole.width - part.width;
    if (from == FillFrom::Bottom) part.y += whole.height - part.height;
    return part;
}

void Picture::Draw(Brush& brush, const Rect& room) {
    if (filled <= 0 || !ink.look) return;
    Brush::State before = brush.state;
    // Grey is only added, so a picture drawn in a grey state stays grey. The old state returns at
    // the end.
    brush.state.isGrey |= grey;
    bool isPainted = !painting.empty() && brush.Painting(painting, room);
    if (surface && !isPainted) brush.Box(Part(room, filled, from), *surface.look, tint);
    if (unsigned texture = live ? live->Show() : 0) brush.Live(texture, room, !live->IsStill());
    if (!icon.empty()) {
        float side = std::min(room.width, room.height);
        Rect square{room.x + (room.width - side) / 2, room.y + (room.height - side) / 2, side, side};
        // The clip cuts the icon at its full size instead of squeezing it.
        if (filled < 1) brush.ClipTo(Part(square, filled, from));
        brush.Icon(look, square, *ink.look, tint, outlined ? ink.look->outline : 0);
    }
    brush.state = before;
}
