// The part of WorldRenderer that collects what to draw: figures with what they hold, pieces of road, lamps and effects.
#include "engine/effect/LineEffect.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/Roster.h"
#include "engine/time/Time.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/draw/WorldRenderer.h"
#include "engine/view/surroundings/RoadPiece.h"
#include "engine/view/surroundings/Surroundings.h"

void WorldRenderer::Gather() {
    for (DrawList* list : {&ground, &details, &restingShadows, &restingFigures, &figures, &shadows, &outlined, &dissolving}) list->Clear();
    light.sprites.clear();
    light.arcs.clear();
    light.lamps.clear();
    pass.BeginPlaces();
    if (!eye.isPicture) {
        stillness.Begin();
        AddRoad();
    }
    for (const FigureModel* one : Statics<Roster<FigureModel>>().GetAll())
        if (one && eye.camera->culling.Has(one->GetObject().layer)) AddFigure(*one);
    std::uint32_t layers = eye.camera->culling.bits;
    ParticleEffect::PaintAll(light, layers);
    LineEffect::PaintAll(light, layers);
    TrailEffect::PaintAll(light, layers);
    if (!eye.isPicture) AddAir();
    pass.SendPlaces();

    Vector3 middle = eye.at + eye.ahead * 16.f;  // the shader takes eight lamps: those nearest to the middle of the view
    auto distance = [&](const Lamp& lamp) { return glm::distance(lamp.at, middle) / std::sqrt(std::max(lamp.light.x, 0.01f)); };
    std::size_t count = std::min<std::size_t>(light.lamps.size(), 8);
    std::ranges::partial_sort(light.lamps, light.lamps.begin() + std::ptrdiff_t(count), {}, distance);
    light.lamps.resize(count);
    ShareLight(light.lamps);
}

std::size_t WorldRenderer::HashView(Vector2Int size) {
    std::size_t hash = pass.HashPlaces();
    auto add = [&](const auto& thing) { hash = hash * 31 + Stillness::Hash(thing); };
    const Surroundings& place = Surroundings::Get();
    add(std::tuple(eye.view, size, eye.hidden, place.saturation, place.leastColour, int(GraphicsQuality::Now().shadows)));
    for (const DrawList* list : {&ground, &details, &restingShadows, &restingFigures, &figures, &shadows, &outlined, &dissolving})
        for (auto& item : list->GetItems()) add(std::tuple(item.instance, item.mesh.firstIndex));
    for (const SoftSpot& spot : light.sprites) add(std::tuple(spot.at, spot.along, spot.radius, spot.color));
    for (const ArcPiece& piece : light.arcs) add(piece);
    for (const Lamp& lamp : light.lamps) add(lamp);
    return hash;
}

/// The clock of flickering lamps and floating particles. It stops when the battle is paused, but not on a visit, such as to the
/// camp, where only the battle in the background is paused.
static float AirTime() { return float(std::fmod(Surroundings::Get().isVisit ? Time::Unscaled() : Time::Scaled(), 3600.0)); }

/// Dims lamps that are close to each other, so that together they are no brighter than the strongest: else a figure where many
/// shots flash would be white. Weak lamps are dimmed most, so that a street lamp keeps burning beside them.
void WorldRenderer::ShareLight(std::vector<Lamp>& lamps) {
    auto brightness = [](const Lamp& lamp) { return lamp.light.x + lamp.light.y + lamp.light.z + 1e-3f; };
    auto nearness = [](const Lamp& lamp, const Lamp& other) { return 1 / glm::pow(1 + 0.3f * glm::dot(other.at - lamp.at, other.at - lamp.at), 2.f); };
    std::vector<Lamp> alone = lamps;
    for (Lamp& lamp : lamps) {
        float all = 0;
        for (const Lamp& other : alone) all += brightness(other) * nearness(lamp, other);
        lamp.light *= brightness(lamp) / all;
    }
}

/// Turns the named values of a Paint into those of the shader: a colour that covers the figure, a tint, greyness and visible
/// share.
static Instance InstanceOf(const Paint& paint) {
    auto light = [](const Color& color) { return ToLight(color); };
    Instance instance;
    Vector3 cover(0);
    float share = 0;
    auto lay = [&](Vector3 color, float by) {
        by = std::clamp(by, 0.f, 1.f);
        float now = by + share * (1 - by);
        if (now > 0) cover = (color * by + cover * share * (1 - by)) / now;
        share = now;
    };
    lay(Vector3(0.12f, 0.01f, 0.012f), paint.numbers[Paint::Wound] * 0.35f);  // as dark as blood: a pale colour would wash the figure out
    lay(light(paint.shades[Paint::OverlayColor]), paint.numbers[Paint::Overlay]);
    lay(Vector3(1.6f, 1.35f, 1.05f), 0.4f * paint.numbers[Paint::Highlight] * paint.numbers[Paint::Highlight]);  // constant hits don't hide its colours
    lay(Vector3(0), paint.numbers[Paint::Obscured]);
    instance.cover = Vector4(cover, share);
    instance.tint = Vector4(light(paint.shades[Paint::HueColor]), std::clamp(paint.numbers[Paint::Hue], 0.f, 1.f));
    instance.state = {0, std::clamp(paint.numbers[Paint::Saturation], 0.f, 1.f), paint.numbers[Paint::Dither], 0};
    return instance;
}

/// How visible a figure is while the foreground is cleared (Surroundings::stage): rises from 0 to 1 over the last third of that
/// distance.
float WorldRenderer::GetShareBehindStage(Vector3 at) const {
    const float stage = Surroundings::Get().stage;
    return stage > 0 ? std::clamp(3 * DistanceTo(at) / stage - 2, 0.f, 1.f) : 1;
}

void WorldRenderer::AddFigure(const FigureModel& model) {
    const Figure* shape = model.GetShape();
    const Paint& paint = model.GetPaint();
    Bounds bounds = model.GetBounds();
    if (!shape || paint.numbers[Paint::Dither] <= 0 || !eye.camera->Shows({bounds.middle, bounds.radius * 2})) return;  // or its shadow
    const Matrix& place = model.GetObject().GetPlace();
    float size = bounds.radius / shape->reach;
    Instance instance = InstanceOf(paint);
    if (!eye.isPicture && !eye.camera->isOrthographic) instance.state.z *= std::min(model.GetShownTo(eye.at), GetShareBehindStage(bounds.middle));
    if (instance.state.z <= 0) return;
    float dust = model.dust < 0 ? shape->dust : model.dust;
    Color line = paint.shades[Paint::OutlineColor];
    line.a = paint.numbers[Paint::Outline];
    const Color* outline = model.outlined || line.a > 0 ? &line : nullptr;
    auto pose = model.GetPose();
    int look = model.GetDrawnLook();
    AddShape(*shape, look, pose, place, instance, dust, size, outline);
    if (float glow = 0.65f * std::clamp(paint.numbers[Paint::HeldHue], 0.f, 1.f); glow > 0) {
        instance.tint = Vector4(ToLight(paint.shades[Paint::HeldHueColor]), glow);
        instance.cover.w *= 1 - glow;
    }
    for (auto& [joint, thing] : model.GetHeld())
        AddShape(*thing, std::min(look, thing->looks - 1), thing->rest, place * pose[joint], instance, dust, size, outline);
    if (const Color& aura = paint.shades[Paint::AuraColor]; aura.a > 0) {  // high behind it, to wash out neither it nor the ground
        Vector3 behind = bounds.middle + Vector3(eye.ahead.x, 0.5f, eye.ahead.z) * (bounds.radius * 0.3f);
        light.sprites.push_back({behind, Vector3(0), bounds.radius * 0.85f, Vector4(ToLight(aura), 0.6f) * aura.a});
    }
}

/// The distance that decides how large something looks; an orthographic camera, as for a map, shows everything from the same one.
float WorldRenderer::DistanceTo(Vector3 at) const {
    return eye.camera->isOrthographic ? eye.camera->orthographicSize * 0.8f : glm::distance(at, eye.at);
}

/// How dark a place is, 0 to 1, by the colour of its haze. Figures without an outline get more rim light in dark places, so that
/// a crowd always stands out from the ground.
static float GetDarkness(const Color& haze) { return 1 - (0.3f * haze.r + 0.6f * haze.g + 0.1f * haze.b); }

void WorldRenderer::AddShape(const Figure& shape, int look, std::span<const Matrix> pose, const Matrix& place, Instance instance, float dust,
                             float size, const Color* outline) {
    for (std::size_t i = 0; i < pose.size(); ++i) {
        std::uint32_t row = pass.AddPlace(place * pose[i]);
        if (i == 0) instance.firstRow = row;
    }
    const Weather& weather = Surroundings::Get().weather;
    instance.state.x = eye.isPicture ? 0 : dust * weather.dustAmount;  // a LivePicture shows no dust of the present place
    if (!eye.isPicture && !outline && dust < 1 && pose.size() > 1) instance.state.w = 0.4f * GetDarkness(weather.fog.color);
    bool isMirrored = glm::determinant(glm::mat3(place)) < 0;
    float distance = DistanceTo(place[3]);
    float seen = distance / (eye.camera->isOrthographic ? 0.46f : eye.zoom * eye.tall), width = shape.width * size;
    const float care = !outline ? 1.5f : outline->a > 0 ? 0.5f : 0.77f;  // outlines, above all those that mark danger, are seen from farther
    int level = eye.isPicture ? 0 : Detail::LevelAt(seen * care, width);
    const MeshRange mesh = pool.Get(shape, look, {level});
    bool mayRest = !eye.isPicture && !outline && instance.state.z >= 1 && pose.size() == 1;
    bool rests = mayRest && stillness.Rests(std::tuple(place * pose[0], instance.cover, instance.tint, instance.state, mesh.firstIndex));
    DrawList& list = rests ? restingFigures : instance.state.z < 1 ? dissolving : figures;
    bool isSeen = eye.camera->Shows({place * Vector4(shape.middle, 1), shape.reach * size * 1.3f});  // not only its shadow
    if (isSeen) list.Add(mesh, instance, isMirrored);
    if (!eye.isPicture && (shape.width < 5 || eye.camera->isOrthographic) && distance < (dust < 1 ? 50 : 38) && instance.state.z > 0.5f) {
        const Detail outlineOnly{std::min(Detail::LevelAt(seen, width) + 2, Detail::levels - 1), true};
        (rests ? restingShadows : shadows).Add(pool.Get(shape, look, outlineOnly), instance, isMirrored);
    }
    if (outline && isSeen && level == 0 && instance.state.z >= 1) {
        instance.cover = Vector4(0);
        outlined.Add(mesh, instance, isMirrored);
        instance.cover = Vector4(outline->r, outline->g, outline->b, outline->a);
        if (outline->a > 0) outlined.Add(mesh, instance, isMirrored);
    }
    for (int joint : shape.lights) AddLamp(place * pose[joint][3], dust <= 0.3f, shape.number);
}

/// Adds the glow of a lamp or fire, which flickers a little, and the light that it throws on its surroundings.
void WorldRenderer::AddLamp(Vector3 at, bool isCarried, int number) {
    float strength = isCarried ? 0.25f : 1;
    float moment = AirTime() + at.z * 0.37f + float(number);
    float flicker = 0.92f + 0.05f * std::sin(moment * 9.1f) + 0.03f * std::sin(moment * 23.7f);
    Vector3 shine = ToLight(isCarried ? Color{1, 0.69f, 0.31f} : Surroundings::Get().weather.lamp) * flicker;  // carried ones stay warm
    light.AddGlow(at, 1.6f * strength, shine * 0.4f);
    light.AddGlow(at, 0.5f * strength, shine * 0.8f);
    if (!eye.isPicture) light.lamps.push_back({at - Vector3(0, 0.7f, 0), shine * 2.5f * strength});
}

// ---- the road

/// Whether the stretches in `taken` leave any part of `wanted` uncovered.
bool WorldRenderer::IsOpen(const std::vector<Stretch>& taken, Stretch wanted) {
    auto [from, to] = wanted;
    for (bool goesOn = true; goesOn && from < to - 0.05f;) {
        auto next = std::ranges::find_if(taken, [&](auto& one) { return one.from < from + 0.05f && one.to > from + 0.05f; });
        goesOn = next != taken.end();
        if (goesOn) from = next->to;
    }
    return from < to - 0.05f;
}

/// Adds standard pieces of road wherever no RoadPiece of the scene lies.
void WorldRenderer::AddUsualRoad(const Landscape& land) {
    auto fill = [&](const std::vector<Stretch>& taken, float length, float reach, auto add) {
        float to = std::min(eye.farZ, eye.at.z + reach);
        for (float z = std::floor(std::max(eye.nearZ, eye.at.z - reach) / length) * length; z < to; z += length)
            if (IsOpen(taken, {z, z + length})) add(z, length, -1, land);
    };
    fill(grounds, RoadArt::usualRoad, 200, [&](auto&&... given) { AddGround(given...); });
    fill(sceneries, RoadArt::usualScenery, 95, [&](auto&&... given) { AddScenery(given...); });
}

/// Adds the RoadPieces of the scene, and standard pieces in the gaps between them, as far as the eye reaches.
void WorldRenderer::AddRoad() {
    const Ref<Landscape>& shown = Surroundings::Get().GetLandscape();
    if (!shown) return;
    grounds.clear();
    sceneries.clear();
    for (const RoadPiece* piece : Statics<Roster<RoadPiece>>().GetAll()) {
        if (!piece || !eye.camera->culling.Has(piece->GetObject().layer)) continue;
        float z = piece->GetObject().GetPosition().z;
        if (piece->road > 0) grounds.push_back({z, z + piece->road});
        if (piece->scenery > 0) sceneries.push_back({z, z + piece->scenery});
    }
    AddUsualRoad(*shown);
    for (const RoadPiece* piece : Statics<Roster<RoadPiece>>().GetAll()) {
        if (!piece || !eye.camera->culling.Has(piece->GetObject().layer)) continue;
        const Landscape& land = piece->landscape ? *piece->landscape : *shown;
        float z = piece->GetObject().GetPosition().z;
        if (piece->road > 0) AddGround(z, piece->road, piece->variant, land);
        if (piece->scenery > 0) AddScenery(z, piece->scenery, piece->variant, land);
    }
    AddProps(road.GetHorizon(*shown), PlaceOf({0, 0, eye.at.z + 9.2f}, Vector3(0)));
}

void WorldRenderer::AddGround(float z, float length, int variant, const Landscape& land) {
    if (z + length < eye.nearZ || z > eye.farZ) return;
    bool isCoarse = !eye.camera->isOrthographic && std::abs(z + length / 2 - eye.at.z) > 68;
    if (variant < 0) variant = RoadArt::VariantAt(z, length);
    const RoadGround& art = road.GetGround(land, length, isCoarse ? 0 : variant, isCoarse, pool.GetStore());
    Instance instance;
    instance.firstRow = pass.AddPlace(PlaceOf({0, 0, z}, Vector3(0)));
    stillness.Note(std::tuple(z, art.base.firstIndex));
    ground.Add(art.base, instance);
    details.Add(art.details, instance);
}

void WorldRenderer::AddScenery(float z, float length, int variant, const Landscape& land) {
    if (z + length < eye.nearZ - 2 || z > eye.farZ || std::abs(z + length / 2 - eye.at.z) > 140) return;
    if (variant < 0) variant = RoadArt::VariantAt(z, length);
    AddProps(road.GetScenery(land, length, variant), PlaceOf({0, 0, z}, Vector3(0)));
}

void WorldRenderer::AddProps(const std::vector<PlacedProp>& props, const Matrix& place) {
    const float clearing = Surroundings::Get().clearing;
    for (auto& [shape, look, beside, size, isFar] : props) {
        Matrix own = place * beside;
        float reach = shape->reach * size;
        if (!isFar && clearing > 0 && DistanceTo(own[3]) < clearing + 0.5f * reach) continue;
        if (!isFar && DistanceTo(own[3]) > 30 + 25 * reach) continue;  // lost in the haze
        if (eye.camera->Shows({own * Vector4(shape->middle, 1), isFar ? reach : reach * 1.8f}))
            AddShape(*shape, look, shape->rest, own, {}, shape->dust, size, nullptr);
    }
}

// ---- the air

/// A random number from -1 to 1 for each `which`, the same in every frame.
static float AirLot(std::uint32_t which) {
    which = (which + 0x9E3779B9u) * 0x85EBCA6Bu;
    which = (which ^ which >> 15) * 0xC2B2AE35u;
    return float((which ^ which >> 16) >> 8) / 8388608.f - 1;
}

/// Adds what floats in the air, such as ash and snow. It fills a box that moves with the camera: what leaves on one side comes
/// back on the other.
void WorldRenderer::AddAir() {
    const Ref<Landscape>& land = Surroundings::Get().GetLandscape();
    if (!land || !land->air) return;
    float time = AirTime();
    Vector3 origin(0, 0, eye.at.z + 9.2f);
    for (const EffectSprites& kind : land->air->sprites)
        for (int i = 0; i < int(kind.count); ++i) {
            auto lot = [&](int which) { return AirLot(std::uint32_t(i * 8 + which + int(kind.count) * 8191)); };
            Vector3 spot = Vector3(lot(0), lot(1), lot(2)) * kind.strew, box = glm::max(kind.strew * 2.f, Vector3(1e-3f));
            if (kind.stays) {
                Vector3 drift = kind.way * kind.speed.x * time - Vector3(0, kind.falls * time, 0);
                drift += Vector3(std::sin(time * 0.7f + lot(3) * 9), 0, std::cos(time * 0.5f + lot(4) * 9)) * 0.3f;
                spot += drift - origin;
                spot -= glm::floor(spot / box + 0.5f) * box;
            }
            float angle = glm::radians(kind.turn);
            Vector3 along = kind.stretch > 0 ? (eye.right * std::cos(angle) + eye.up * std::sin(angle)) * kind.stretch * 0.5f : Vector3(0);
            Vector4 color(ToLight(kind.color) * kind.bright, kind.solid);
            light.sprites.push_back({origin + kind.at + spot, along, kind.radius.x, color * kind.color.a, false});
        }
}
