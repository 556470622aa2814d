/*
 * Draws each route as a curve in the map's own units, from the camp to the city. Since the map is
 * scaled by the zoom, sizes meant for the screen are divided by it.
 */
#include "game/expeditions/map/MapRoutes.h"
#include "engine/ui/draw/Brush.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/data/ExpeditionMapPositions.h"
#include "game/expeditions/run/ExpeditionManager.h"

REGISTER(MapRoutes);

// In units of the screen, whatever the map's zoom.
static constexpr float betweenDots = 44, dotSide = 20, discSide = 92, iconSide = 68;

void MapRoutes::OnCreate() {
    Graphic::OnCreate();
    look = IconLook::Of(marker);
}

void MapRoutes::Draw(Brush& brush, const Rect& room) {
    if (!ExpeditionManager::HasInstance()) return;
    Vector2 middle(room.x + room.width / 2, room.y + room.height / 2);
    // Map positions have y up, the brush has y down.
    auto onPaper = [&](Vector2 spot) { return middle + Vector2(spot.x, -spot.y); };
    for (auto& expedition : ExpeditionManager::Instance()->ActiveExpeditions())
        if (expedition && expedition->State() == ExpeditionState::InProgress)
            DrawWay(brush, onPaper(camp), onPaper(TheExpeditions().mapPositions->GetPosition(expedition->Place)), expedition->Progress());
}

void MapRoutes::DrawWay(Brush& brush, Vector2 from, Vector2 to, float progress) const {
    // At a zoom of 0.5 a unit is 2, so the disc is 184 wide on the map and 92 on the screen.
    float unit = 1 / std::max(TheExpeditions().mapZoom->GetValue(), 0.05f);
    // Control point of a quadratic curve, beside the middle of the way by 14% of its length. The
    // curve itself bows out by half of that.
    Vector2 way = to - from, bend = (from + to) * 0.5f + Vector2(way.y, -way.x) * 0.14f;
    auto at = [&](float share) { return glm::mix(glm::mix(from, bend, share), glm::mix(bend, to, share), share); };
    auto square = [&](Vector2 spot, float side) { return Rect{spot.x - side * unit / 2, spot.y - side * unit / 2, side * unit, side * unit}; };
    bool isReturning = progress > 0.5f;
    // Share of the way from the camp: a progress of 0.25 and one of 0.75 both give 0.5.
    float where = isReturning ? 2 - 2 * progress : 2 * progress;
    int dots = std::max(2, int(glm::length(way) / unit / betweenDots));
    for (int i = 1; i < dots; ++i) {
        float share = float(i) / float(dots);
        // On the way back, the dots nearer to the city are the ones already passed.
        bool isBehind = isReturning ? share > where : share < where;
        brush.Box(square(at(share), dotSide), *(isBehind ? behind : ahead).look);
    }
    brush.Box(square(at(where), discSide), *disc.look);
    brush.Icon(look, square(at(where), iconSide), *ink.look, tint, ink.look->outline * unit);
}
