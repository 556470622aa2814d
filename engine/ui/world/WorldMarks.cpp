#include "engine/ui/world/WorldMarks.h"
#include "engine/object/Roster.h"
#include "engine/ui/draw/Brush.h"
#include "engine/ui/letters/Typesetter.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/look/Theme.h"
#include "engine/ui/world/WorldBar.h"
#include "engine/ui/world/WorldLabel.h"
#include "engine/view/camera/Camera.h"

REGISTER(WorldLabel);
REGISTER(WorldBar);

static Roster<WorldLabel>& AllLabels() { return Statics<Roster<WorldLabel>>(); }
static Roster<WorldBar>& AllBars() { return Statics<Roster<WorldBar>>(); }

struct BarsAreHidden {
    bool now = false;
};
void WorldMarks::HideBars(bool areHidden) { Statics<BarsAreHidden>().now = areHidden; }
bool WorldMarks::AreBarsHidden() { return Statics<BarsAreHidden>().now; }

void WorldLabel::OnEnable() {
    if (!ink.look) ink = InkName("number");
    AllLabels().Enter(*this);
}
void WorldLabel::OnDisable() { AllLabels().Leave(*this); }

void WorldLabel::Shape() {
    if (letters.text && shaped == text && shapedIcon == icon) return;
    shaped = text;
    shapedIcon = icon;
    letters.text = Typesetter::Get().Shape(icon ? "<sprite name=" + icon->name + ">" + (text.empty() ? "" : " ") + text : text, ink.look->font);
    letters.size = ink.look->size;
    letters.lines.assign(1, {0, letters.text->letters.size(), letters.text->width});
}

void WorldBar::OnEnable() {
    if (!look) look = SurfaceName("mossBar");
    if (!trailingLook) trailingLook = SurfaceName("ashBar");
    if (!shieldLook) shieldLook = SurfaceName("frostBar");
    if (!frame) frame = SurfaceName("well");
    AllBars().Enter(*this);
}
void WorldBar::OnDisable() { AllBars().Leave(*this); }

void WorldMarks::Draw(Brush& brush, Vector2 pixels) {
    const Camera* camera = Camera::GetMain();
    if (!camera || (AllLabels().GetAll().empty() && AllBars().GetAll().empty())) return;
    Matrix projection = camera->GetProjection();
    seen = projection * camera->GetView();
    screen = pixels;
    metre = projection[1][1] * pixels.y / 2;
    isFlat = camera->isOrthographic;
    auto isShown = [camera](const Component* mark) { return camera->culling.Has(mark->GetObject().layer); };
    auto drawBars = [&](bool onTop) {
        if (AreBarsHidden()) return;
        for (const WorldBar* bar : AllBars().GetAll()) if (bar->isOnTop == onTop && isShown(bar)) Draw(brush, *bar);
    };
    drawBars(false);
    labels.clear();
    std::ranges::copy_if(AllLabels().GetAll(), std::back_inserter(labels), isShown);
    if (!std::ranges::is_sorted(labels, {}, &WorldLabel::order)) std::ranges::stable_sort(labels, {}, &WorldLabel::order);
    for (WorldLabel* label : labels) Draw(brush, *label);
    drawBars(true);
}

bool WorldMarks::StandAt(Brush& brush, const Vector3& place, float unitsPerMetre, float scale) const {
    Vector4 shown = seen * Vector4(place, 1);
    if (!isFlat && shown.w < 0.1f) return false;
    float unit = metre / (isFlat ? 1 : shown.w) / unitsPerMetre * scale;
    brush.state.corner = (Vector2(shown) / shown.w * 0.5f + 0.5f) * screen;
    brush.state.across = {unit, 0};
    brush.state.down = {0, -unit};
    return true;
}

void WorldMarks::Draw(Brush& brush, const WorldBar& bar) const {
    constexpr float unitsPerMetre = 450, rim = 8;
    const SceneObject& object = bar.GetObject();
    brush.state.alpha = bar.alpha * (bar.share > 0 || bar.sign ? 1 : std::min(1.f, 4 * bar.trailing));  // of the dead it fades out
    if (brush.state.alpha <= 0 || !StandAt(brush, object.GetPosition(), unitsPerMetre, object.GetScale().x)) return;
    Vector2 size = bar.size * unitsPerMetre;
    auto drawSign = [&](float x, float high) {
        auto& ink = *InkName("number").look;
        brush.Icon(IconLook::Of(*bar.sign), {x - high / 2, -high / 2, high, high}, ink, {}, ink.outline);
    };
    if (bar.isSignOnly) {
        if (bar.sign) drawSign(0, size.y * 1.4f);
        return;
    }
    auto draw = [&](float y, float high, float share, const SurfaceName& look) {
        float room = size.x - 2 * rim;
        brush.Box({-size.x / 2 + rim, y + rim, room * std::clamp(share, 0.f, 1.f), high - 2 * rim}, *look.look);
    };
    brush.Box({-size.x / 2, -size.y / 2, size.x, size.y}, *bar.frame.look);
    if (bar.trailing > bar.share) draw(-size.y / 2, size.y, bar.trailing, bar.trailingLook);
    draw(-size.y / 2, size.y, bar.share, bar.look);
    if (bar.sign) drawSign(-size.x / 2 - size.y * 0.17f, size.y * 1.7f);
    if (bar.shield <= 0) return;
    float high = size.y * 0.8f, y = -size.y / 2 - high + 3;
    brush.Box({-size.x / 2, y, size.x, high}, *bar.frame.look);
    draw(y, high, bar.shield, bar.shieldLook);
}

void WorldMarks::Draw(Brush& brush, WorldLabel& label) const {
    const SceneObject& object = label.GetObject();
    if (label.color.a <= 0 || (label.text.empty() && !label.icon)) return;
    if (!StandAt(brush, object.GetPosition(), label.ink.look->size / label.size, object.GetScale().x)) return;
    label.Shape();
    brush.state.alpha = 1;
    const TextLine& line = label.letters.lines[0];
    if (label.badge) {
        const float high = label.letters.size * 1.7f, wide = std::max(high, line.width * label.letters.size + high * 0.3f);
        const auto upright = brush.state;
        brush.state.corner += upright.down * (high * 0.4f);
        brush.state.across = (upright.across + upright.down) * 0.7071f;
        brush.state.down = (upright.down - upright.across) * 0.7071f;
        brush.Box({-high * 0.3f, -high * 0.3f, high * 0.6f, high * 0.6f}, *label.badge.look);  // the tip
        brush.state = upright;
        brush.Box({-wide / 2, -high / 2, wide, high}, *label.badge.look);
    }
    brush.Line(label.letters, line, {-line.width * label.letters.size / 2, 0}, *label.ink.look, Tint(label.color));
}
