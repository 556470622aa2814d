#include "engine/view/draw/WorldRenderer.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/object/World.h"
#include "engine/time/Time.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/LivePicture.h"
#include "engine/view/draw/ShaderTexts.h"
#include "engine/view/surroundings/Surroundings.h"
#include <epoxy/gl.h>

using namespace ShaderTexts;

WorldRenderer::WorldRenderer()
    : figure("figures", figureVertex, figureFragment), shadow("shadows", figureVertex, figureFragment, "#define SHADOW\n"),
      line("outlines", figureVertex, figureFragment, "#define LINE\n"), dissolve("dissolving figures", figureVertex, figureFragment, "#define DISSOLVE\n"),
      smooth("smoothing", smoothVertex, smoothFragment), enlarge("enlarging", smoothVertex, smoothFragment, "#define ENLARGE\n") {
    glGenVertexArrays(1, &noArray);
}

bool WorldRenderer::DrawPictures() {
    bool isAnyNew = false;
    for (Camera* camera : Camera::GetAll())
        if (camera && camera->picture && camera->picture->GetLastUse() == Time::Frame()) isAnyNew |= DrawPicture(*camera);
    for (auto& picture : std::exchange(Statics<LivePicture::Due>().pictures, {}))
        if (picture->IsDue()) isAnyNew |= DrawStill(*picture);
    DropOldPictures();
    return isAnyNew;
}

/// Sets up the stage of a still picture just for this: so all stages can have the same place, far below the world.
bool WorldRenderer::DrawStill(LivePicture& picture) {
    SceneObject& stage = picture.stage();
    stage.SetPosition({0, -500, 0});
    Camera& camera = *stage.GetInChildren<Camera>(true);
    camera.picture = &picture;
    TheWorld().Wake(stage);
    bool isNew = DrawPicture(camera);
    stage.SetActive(false);  // at once, unlike Destroy(): the next one may follow in this frame
    TheWorld().Destroy(stage);
    return isNew;
}

/// Drops the pictures that were not used for longest, until the others take at most 32 MB. Those that this frame uses stay in any case.
void WorldRenderer::DropOldPictures() {
    constexpr int mostPixels = 8 << 20;
    auto count = [](const Drawn& one) { return one.target->GetSize().x * one.target->GetSize().y; };
    auto lastUse = [](const Drawn& one) { return one.picture ? one.picture->GetLastUse() : -1; };
    int pixels = 0;
    for (const Drawn& one : pictures) pixels += count(one);
    while (pixels > mostPixels) {
        auto oldest = std::ranges::min_element(pictures, {}, lastUse);
        if (lastUse(*oldest) == Time::Frame()) return;
        if (oldest->picture) oldest->picture->SetTexture(0);
        pixels -= count(*oldest);
        pictures.erase(oldest);
    }
}

/// Skips the rows at the foot that the interface hides, except for two: smoothing also reads neighbouring rows.
static void BeginRows(int hidden, int width, int height) {
    glEnable(GL_SCISSOR_TEST);
    glScissor(0, std::max(hidden - 2, 0), width, height);
}

int WorldRenderer::Draw(Vector2Int size, int hidden) {
    const Camera* main = Camera::GetMain();
    if (!main) return 0;
    Tidy(true);
    Vector2Int pixels = glm::max(Vector2Int(Vector2(size) * GraphicsQuality::Now().resolution), Vector2Int(1));
    eye.hidden = hidden;
    LookThrough(*main, false);
    Gather();
    std::optional<Halt> halt;
    if (Time::Delta() <= 0) halt = {HashView(pixels), Surroundings::Get().weather};
    if (halt && halt == halted) return drawn;  // paused, and nothing has changed: the canvas is still right
    halted = std::move(halt);
    BeginRows(hidden * pixels.y / size.y, size.x, size.y);
    DrawWorld(canvas, pixels);
    glDisable(GL_SCISSOR_TEST);
    return ++drawn;
}

void WorldRenderer::Tidy(bool isInView) {
    if (pool.StartAnew(isInView)) road = {};
}

void WorldRenderer::Forget() {
    halted.reset();
    stillness = {};
    for (const Drawn& one : pictures)
        if (one.picture) one.picture->SetTexture(0);
    pictures.clear();
}

/// Returns whether the picture had never been drawn, or was dropped.
bool WorldRenderer::DrawPicture(Camera& camera) {
    LivePicture& picture = *camera.picture;
    bool isNew = !picture.GetTexture();
    Vector2Int pixels = picture.GetPixels();
    auto known = std::ranges::find(pictures, camera.picture, &Drawn::picture);
    if (known == pictures.end()) known = pictures.insert(known, {camera.picture, std::make_unique<DrawTarget>(false)});
    LookThrough(camera, true);
    Gather();
    DrawWorld(scratch, pixels);
    known->target->Begin(pixels);
    Smooth(scratch, known->target->GetFrame(), pixels);
    picture.SetTexture(known->target->GetTexture(), pixels);
    return isNew;
}

void WorldRenderer::LookThrough(const Camera& camera, bool isPicture) {
    const SceneObject& object = camera.GetObject();
    eye.view = camera.GetProjection() * camera.GetView();
    eye.at = object.GetPosition();
    eye.right = object.GetRight();
    eye.up = object.GetUp();
    eye.ahead = object.GetAhead();
    eye.zoom = camera.isOrthographic ? 10 / camera.orthographicSize : std::tan(glm::radians(30.f)) / std::tan(glm::radians(camera.fieldOfView / 2));
    Vector2 pixels = camera.GetPixelSize();
    eye.tall = std::max(pixels.y * 9 / (pixels.x * 16), 1.f);
    eye.isPicture = isPicture;
    eye.camera = &camera;
    MeasureRoad(camera);
    light.eye = eye.at;
    light.right = eye.right;
    light.up = eye.up;
    light.ahead = eye.ahead;
}

/// Finds the stretch of road in view: where the corners of the picture meet the ground, which those above the horizon never do.
void WorldRenderer::MeasureRoad(const Camera& camera) {
    constexpr float reach = 190;
    eye.nearZ = 1e6f;
    eye.farZ = -1e6f;
    for (Vector2 corner : {Vector2(0, 0), {1, 0}, {0, 1}, {1, 1}}) {
        auto [origin, direction] = camera.ViewportRay(corner);
        float way = direction.y < -1e-3f ? std::min(-origin.y / direction.y, 2 * reach) : 2 * reach;
        float z = std::clamp(origin.z + direction.z * way, eye.at.z - reach, eye.at.z + reach);
        eye.nearZ = std::min(eye.nearZ, z);
        eye.farZ = std::max(eye.farZ, z);
    }
}

void WorldRenderer::DrawWorld(DrawTarget& target, Vector2Int size) {
    for (const Shader* shader : {&figure, &shadow, &line, &dissolve}) SetLight(*shader);
    for (auto left : {GL_CULL_FACE, GL_DEPTH_TEST, GL_BLEND}) glDisable(GLenum(left));  // left on by what was drawn before
    bool isKept = !eye.isPicture && KeepRest(size);
    target.Begin(size);
    if (isKept) CopyRest();
    else DrawRest();

    glEnable(GL_CULL_FACE);
    DrawShadows(shadows);
    glDepthFunc(GL_LESS);
    pass.Draw(figure, figures);
    DrawDissolving();
    glCullFace(GL_FRONT);  // outlines: the back faces of a slightly enlarged figure
    pass.Draw(line, outlined);
    glCullFace(GL_BACK);
    glDisable(GL_CULL_FACE);
    DrawSprites();
    glDisable(GL_DEPTH_TEST);
}

/// Makes sure that there is a picture of all that stands still. False if that changes too often for a picture to be worth making.
bool WorldRenderer::KeepRest(Vector2Int size) {
    const Surroundings& place = Surroundings::Get();
    stillness.Note(std::tuple(eye.view, size, eye.hidden, place.saturation, place.leastColour, int(GraphicsQuality::Now().shadows)));
    stillness.End(place.weather, light.lamps);
    if (stillness.IsKept()) return true;
    if (!stillness.IsSteady()) return false;
    rest.Begin(size);
    DrawRest();
    stillness.Keep();
    return true;
}

/// Copies the picture of all that stands still, with its depth. Without a graphics card, a plain copy is six times as fast as a
/// shader that restores the depth.
void WorldRenderer::CopyRest() {
    Vector2Int size = rest.GetSize();
    glBindFramebuffer(GL_READ_FRAMEBUFFER, rest.GetFrame());
    glDisable(GL_SCISSOR_TEST);  // with it the copy would be slow, too
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_DEPTH_TEST);
}

void WorldRenderer::DrawRest() {
    const Color background = eye.isPicture ? eye.camera->picture->background : Surroundings::Get().weather.fog.color;
    glClearColor(background.r * background.a, background.g * background.a, background.b * background.a, background.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    if (!eye.isPicture) DrawSky();

    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_ALWAYS);  // the ground is painted in the order of its parts, marks over road
    figure.Use();
    figure.Set("takesShade", 1.f);
    pass.Draw(figure, ground, true);
    pass.Draw(figure, details, true);
    figure.Use();
    figure.Set("takesShade", 0.f);
    glEnable(GL_CULL_FACE);
    DrawShadows(restingShadows);
    glDepthFunc(GL_LESS);
    pass.Draw(figure, restingFigures);
}

/// Draws shadows on the ground. The first one uses up the ground's alpha, so that no place is darkened twice.
void WorldRenderer::DrawShadows(DrawList& list) {
    if (list.IsEmpty() || !GraphicsQuality::Now().shadows) return;
    glDisable(GL_DEPTH_TEST);
    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_DST_ALPHA, GL_ONE_MINUS_DST_ALPHA, GL_ONE, GL_ZERO);
    pass.Draw(shadow, list);
    glDisable(GL_BLEND);
    glEnable(GL_DEPTH_TEST);
}

/// Draws the figures that dissolve. Their depth comes first, so that what is behind them shows through, but not their own far
/// side.
void WorldRenderer::DrawDissolving() {
    if (dissolving.IsEmpty()) return;
    glColorMask(false, false, false, false);
    pass.Draw(dissolve, dissolving);
    glColorMask(true, true, true, true);
    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthFunc(GL_LEQUAL);
    pass.Draw(dissolve, dissolving);
    glDepthFunc(GL_LESS);
    glDisable(GL_BLEND);
}

static Vector3 PlainOf(const Color& color) { return {color.r, color.g, color.b}; }

void WorldRenderer::SetLight(const Shader& shader) const {
    const Weather& now = Surroundings::Get().weather;
    float from = glm::radians(now.sun.from), high = glm::radians(now.sun.height);
    shader.Use();
    shader.Set("view", eye.view);
    shader.Set("eye", eye.at);
    shader.Set("isPicture", eye.isPicture ? 1.f : 0.f);
    shader.Set("isParallel", eye.camera->isOrthographic ? 1.f : 0.f);
    Vector3 sun{std::sin(from) * std::cos(high), std::sin(high), std::cos(from) * std::cos(high)};
    // A LivePicture has its own light from the upper left, so that a hero looks the same there in all landscapes.
    if (eye.isPicture) sun = glm::normalize(eye.up * 0.8f - eye.right * 0.7f - eye.ahead * 0.7f);
    shader.Set("sunWay", sun);
    shader.Set("sunLight", eye.isPicture ? Vector3(1.5f, 1.3f, 1.05f) : ToLight(now.sun.color) * now.sun.strength);
    shader.Set("skyLight", eye.isPicture ? Vector3(0.32f, 0.36f, 0.55f) : ToLight(now.light.sky));
    shader.Set("groundLight", eye.isPicture ? Vector3(0.26f, 0.2f, 0.2f) : ToLight(now.light.ground));
    shader.Set("fillLight", eye.isPicture ? Vector3(0.26f, 0.28f, 0.32f) : ToLight(now.light.fill));
    shader.Set("rimLight", ToLight(now.rim) * 3.f);
    SetAir(shader);
    SetLamps(shader);
}

void WorldRenderer::SetAir(const Shader& shader) const {
    const Surroundings& place = Surroundings::Get();
    const Weather& now = place.weather;
    shader.Set("fogColour", PlainOf(now.fog.color));
    bool hasFog = now.fog.isOn && !eye.isPicture && !eye.camera->isOrthographic;
    shader.Set("fogRange", hasFog ? Vector3(now.fog.start, now.fog.end - now.fog.start, now.fog.height) : Vector3(1e6f, 1, 1));
    float colour = place.isVisit ? 1 : 1 + place.saturation / 100;
    Vector3 grade(now.grade.bright, std::max(now.grade.saturation * colour, place.leastColour), now.grade.vignette);
    shader.Set("grade", eye.isPicture ? Vector3(1, 1.14f, 0) : grade);  // a LivePicture keeps its colours, even where the road is grey
    shader.Set("dust", ToLight(now.dust));
    shader.Set("shadowColour", PlainOf(now.shadow));
}

void WorldRenderer::SetLamps(const Shader& shader) const {
    std::array<Vector3, 8> at{}, shine{};
    for (std::size_t i = 0; i < std::min(light.lamps.size(), at.size()); ++i) {
        at[i] = light.lamps[i].at;
        shine[i] = light.lamps[i].light;
    }
    shader.Set("lampAt[0]", at);
    shader.Set("lampLight[0]", shine);
}

/// Draws a gradient of three colours from the horizon to the top, and the sun or moon with its halo.
void WorldRenderer::DrawSky() {
    const Weather& now = Surroundings::Get().weather;
    if (eye.camera->isOrthographic || now.sky.size() < 2) return;
    Vector3 flat = glm::normalize(Vector3(eye.ahead.x, 0, eye.ahead.z) + Vector3(0, 0, 1e-4f));
    Vector4 far = eye.view * Vector4(eye.at + flat * 5000.f, 1);
    float horizon = far.y / std::max(far.w, 1e-3f);
    Vector4 haze(PlainOf(now.fog.color), 1), tones[] = {haze, haze, Vector4(PlainOf(now.sky[0]), 1), Vector4(PlainOf(now.sky[1]), 1)};
    float heights[] = {horizon - 0.15f, horizon, horizon + 0.16f, std::max(horizon + 0.4f, 1.f)};
    for (int band = 0; band < 3; ++band)
        sprites.AddQuad({{-1, heights[band], 0.9f}, {1, heights[band], 0.9f}, {1, heights[band + 1], 0.9f}, {-1, heights[band + 1], 0.9f}}, {},
                        {tones[band], tones[band], tones[band + 1], tones[band + 1]});
    Vector4 straight = eye.view * Vector4(eye.at + Vector3(0, 0, 5000), 1);
    if (now.disc.size > 0 && straight.w > 0) {
        Vector3 middle{now.disc.at.x + straight.x / std::max(straight.w, 1e-3f), now.disc.at.y + horizon, 0.9f};
        Vector2 pixels = eye.camera->GetPixelSize();
        Vector3 reach = Vector3(1, pixels.x / pixels.y, 0) * (now.disc.size * eye.zoom);
        Vector4 halo(PlainOf(now.disc.color) * 0.18f, 0), full(PlainOf(now.disc.color), 1);
        auto corner = [&](float x, float y) { return middle + reach * Vector3(x, y, 0) * 5.f; };
        sprites.AddQuad({corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)}, {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}}, {halo, halo, halo, halo});
        auto rim = [&](int step) { return middle + reach * Vector3(std::cos(float(step) * 0.19635f), std::sin(float(step) * 0.19635f), 0); };
        for (int step = 0; step < 32; step += 2) sprites.AddQuad({middle, rim(step), rim(step + 1), rim(step + 2)}, {}, {full, full, full, full});
    }
    sprites.Draw(Matrix(1));
}

/// Moves a glow away from the eye and enlarges it, so that it looks the same but doesn't cover figures that stand in it. It stays
/// above the ground.
static SoftSpot BehindFigures(SoftSpot spot, Vector3 eye) {
    constexpr float behind = 0.7f;
    Vector3 way = spot.at - eye;
    float by = 1 + behind / std::max(glm::length(way), 1.f);
    if (way.y < 0) by = std::min(by, std::max(1.f, (0.1f - eye.y) / way.y));
    return {eye + way * by, spot.along * by, spot.radius * by, spot.color, spot.isEven};
}

void WorldRenderer::DrawSprites() {
    for (const SoftSpot& sprite : light.sprites) sprites.Add(eye.isPicture ? sprite : BehindFigures(sprite, eye.at), eye.at, eye.right, eye.up);
    for (const ArcPiece& arc : light.arcs) sprites.Add(arc);
    glDepthMask(GL_FALSE);
    sprites.Draw(eye.view);
    glDepthMask(GL_TRUE);
}

void WorldRenderer::Smooth(const DrawTarget& from, unsigned frame, Vector2Int size, int hidden) {
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, size.x, size.y);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);  // transparent pixels have to replace the old ones
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, from.GetTexture());
    const Shader& shader = from.GetSize() == size ? smooth : enlarge;
    shader.Use();
    shader.Set("size", 1.f / Vector2(size));
    shader.Set("foot", float(hidden) / float(size.y) * 2 - 1);
    glBindVertexArray(noArray);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}
