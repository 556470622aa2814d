#include "game/level/display/UIHealthBar.h"
#include "engine/data/Registry.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/world/WorldBar.h"
#include "engine/view/camera/Camera.h"

REGISTER(UIHealthBar);

void UIHealthBar::OnCreate() { bar = GetInChildren<WorldBar>(true); }
void UIHealthBar::OnEnable() {
    if (bar) {
        bar->alpha = 1;
        bar->SetEnabled(true);
    }
}

/// Resets it for the next fighter.
void UIHealthBar::OnDisable() {
    for (auto* tween : {&trailing, &fading, &shaking, &shielding}) tween->Kill();
    if (bar) bar->GetObject().SetLocalPosition(Vector3(0));
    target = nullptr;
}

static constexpr float usualScale = 0.3f;

void UIHealthBar::Setup(HealthBarColor color, SceneObject& whose, Vector3 beside, float scale, bool isSmooth) {
    static constexpr const char* looks[] = {"mossBar", "bloodBar", "frostBar", "emberBar", "frostBar"};
    target = &whose;
    addOffset = beside;
    settedScale = scale;
    smooth = isSmooth;
    isHero = color == HealthBarColor::Green;
    if (bar) {
        bar->SetLook(looks[int(color)]);
        bar->size = scale > usualScale ? Vector2(0.8f, 0.13f) : Vector2(0.6f, 0.075f);  // small in a crowd, where the faces should be seen
        bar->trailingLook = SurfaceName("ashBar");
        bar->frame = SurfaceName(isHero ? "brightWell" : "well");
        bar->isOnTop = bar->isSignOnly = isHero;
        bar->sign = isHero ? heroSign.Get() : nullptr;
    }
    ResetBar();
    ForceUpdateBarPosition();
}

void UIHealthBar::ResetBar() {
    if (!bar) return;
    TakeShare(1);
    bar->share = bar->trailing = 1;
}

void UIHealthBar::TakeShare(float share) {
    constexpr float isLow = 0.3f;
    if (isHero && (share < isLow) != (lastShare < isLow)) bar->SetLook(share < isLow ? "emberBar" : "mossBar");  // red is for enemies
    float lost = std::exchange(lastShare, share) - share;
    if (lost >= 0.4f) Shake(lost >= 0.7f);
    trailing.Kill();
}

void UIHealthBar::SetBarValue(float share) {
    if (!bar) return;
    TakeShare(share);
    bar->share = std::clamp(share, 0.f, 1.f);
    trailing = Tween::To(this, [this] { return bar->trailing; }, [this](float shown) { bar->trailing = shown; }, bar->share, 0.15f, Clock::Scaled)
                   .SetDelay(0.3f).SetEase(Ease::InQuad);
}

/// The bar trembles around its fighter's place while he moves on.
void UIHealthBar::Shake(bool isHard) {
    shaking.Kill();
    bar->GetObject().SetLocalPosition(Vector3(0));
    shaking = Tween::Shake(bar->GetObject(), Vector3(isHard ? 0.12f : 0.06f, 0, 0), isHard ? 1.f : 0.8f, Clock::Scaled);
}

Tween UIHealthBar::FadeOut(Handler<> ended) {
    fading.Kill();
    whenFaded = std::move(ended);
    fading = Tween::To(this, [this] { return bar ? bar->alpha : 0; }, [this](float alpha) { if (bar) bar->alpha = alpha; }, 0.f, 0.12f, Clock::Real)
                 .OnEnd(this, &UIHealthBar::EndFading);
    return fading;
}
void UIHealthBar::EndFading() {
    Handler<> ended = std::exchange(whenFaded, {});
    if (ended && ended.IsAlive()) ended();
}

void UIHealthBar::Hide() { if (bar) bar->SetEnabled(false); }
void UIHealthBar::Show() {
    if (!bar || bar->IsEnabled()) return;
    bar->SetEnabled(true);
    ForceUpdateBarPosition();
}

bool UIHealthBar::Bear(const Ref<Sprite>& sign) {
    if (bar) bar->sign = sign;
    return bar && bar->IsEnabled();
}

/// The wider the camera's lens, the smaller the bar. `scale` holds for a lens of 60 degrees.
static Vector3 ScaleUnder(const Camera* camera, float scale) {
    constexpr float usualLens = 60;
    return Vector3(scale / usualScale * (camera && camera->fieldOfView > 0 ? usualLens / camera->fieldOfView : 1));
}

void UIHealthBar::MoveTo(float share, const Camera* camera) {
    if (!target || !bar || !bar->IsEnabled()) return;  // in a crowd only enemies that were hit show a bar
    Vector3 at = GetObject().GetPosition(), goal = target->GetPosition() + offset + addOffset;
    GetObject().SetPosition(at + (goal - at) * share);
    if (Vector3 scale = ScaleUnder(camera, settedScale); scale != GetObject().GetLocalScale()) GetObject().SetLocalScale(scale);
}

/// A smooth bar goes a tenth of its way every 1/50 s, however long the frames are.
void UIHealthBar::UpdateBarPosition(const Camera* camera) { MoveTo(smooth ? 1 - std::pow(0.9f, Time::Delta() * 50) : 1, camera); }
void UIHealthBar::ForceUpdateBarPosition() { MoveTo(1, Camera::GetMain()); }

void UIHealthBar::SetEnabledShield(bool isOn) {
    shielding.Kill();
    if (bar) bar->shield = isOn ? 1 : 0;
}
void UIHealthBar::SetShieldValue(float share) {
    if (!bar) return;
    shielding.Kill();
    shielding = Tween::To(this, [this] { return bar->shield; }, [this](float shown) { bar->shield = shown; }, share, 0.2f, Clock::Scaled).SetEase(Ease::Linear);
}
