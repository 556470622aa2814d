/*
 * Shows one object at a time before a camera and turns it a little each frame. A request picks its
 * object from those already on the stage or from a pool of instantiated templates, makes it the
 * target, places the camera and sets the zone active. Deactivate switches the camera off and hides
 * the target, but keeps the pool. Requests and deactivations share one counter, by which a slow
 * load notices that it has been overtaken.
 */
#include "game/ui/render/UIRenderZone.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/system/Log.h"
#include "engine/view/camera/Camera.h"
#include "game/startup/scenes/LoadAssetTemplate.h"

REGISTER(UIRenderZone);
REGISTER(UIRenderObject);
REGISTER_AS(SharedEvent<UIRenderWeaponData>, UIRenderWeaponEvent);
REGISTER_AS(SharedEvent<UIRenderObjectData>, UIRenderObjectEvent);

void UIRenderZone::OnEnable() {
    cam->SetEnabled(false);
    cam->SetCulling(LayerMask::Of(layer));
    if (openWeaponEventListener) openWeaponEventListener->Register(this, [this](const UIRenderWeaponData& wanted) { Activate(wanted); });
    if (openObjectEventListener) openObjectEventListener->Register(this, [this](const UIRenderObjectData& wanted) { Activate(wanted); });
    if (closeEventListener) closeEventListener->Register(this, &UIRenderZone::Deactivate);
}
void UIRenderZone::OnDisable() { Deactivate(); }

void UIRenderZone::Begin() {
    active = true;
    cam->SetEnabled(true);
}

// An unknown weapon is logged before anything changes, so what is shown stays and a pending load
// still counts as the latest request.
void UIRenderZone::Activate(const UIRenderWeaponData& wanted) {
    auto known = root->GetAllInChildren<UIRenderObject>(true);
    auto found = std::ranges::find(known.rbegin(), known.rend(), wanted.weaponSet, &UIRenderObject::weaponSet);  // the last one counts
    if (found == known.rend()) return Log::Error("{} can't show the weapon {}", Describe(), EnumName(wanted.weaponSet));
    ++requests;
    rotate = !wanted.disableRotate;
    (*found)->GetObject().SetLayer(layer, true);
    SetTarget(&(*found)->GetObject());
    SetCamera((*found)->cameraHeight, (*found)->cameraDistance);
    Begin();
}

void UIRenderZone::Activate(const UIRenderObjectData& wanted) {
    ++requests;
    rotate = !wanted.DisableRotate;
    // The load isn't awaited here: the camera is placed and the zone made active below, even if
    // the object arrives later.
    if (wanted.IsAssetReference) SetTargetAssetReference(wanted);
    else Show(wanted.Template, wanted);
    if (wanted.AdvancedConfigs) SetCamera(wanted.CameraPosition, wanted.CameraRatation);
    else SetCamera(wanted.CameraHeight, wanted.CameraDistance);
    Begin();
}

// Without a template the present target stays.
void UIRenderZone::Show(const Ref<Template>& what, const UIRenderObjectData& how) {
    if (what) SetTarget(&GetObjectToRender(what, how.TryToUnscaledAnimator, how.TryToUnscaledParticle, how.AmbientColorBlack));
}

// The request is taken by value, because the coroutine can outlive the data that the event passed
// by reference.
Task<> UIRenderZone::SetTargetAssetReference(UIRenderObjectData wanted) {
    // Noted before the wait. If it is 5 here and requests is 6 after the load, another request or
    // a Deactivate came in between, and the template is dropped.
    int request = requests;
    // The zone may be destroyed during the load, so this has to be tested before a member is read
    // again.
    Ref<UIRenderZone> self = this;
    if (!wanted.TemplateLoad || !co_await wanted.TemplateLoad->LoadAsync()) co_return;
    if (self && request == requests) Show(wanted.TemplateLoad->Template(), wanted);
}

// Passing the present target again doesn't switch it off and on, but its turn starts afresh. Null
// hides the old target and leaves none.
void UIRenderZone::SetTarget(SceneObject* object) {
    if (target && target != object) target->SetActive(false);
    target = object;
    if (!target) return;
    target->SetActive(true);
    target->SetDegrees({0, 180, 0});  // it faces the camera
    turned = 0;
}

void UIRenderZone::SetCamera(float height, float distance) { SetCamera({0, height, distance}, Vector3(0)); }
void UIRenderZone::SetCamera(Vector3 position, Vector3 degrees) {
    cam->GetObject().SetLocalPosition(position);
    cam->GetObject().SetLocalDegrees(degrees);
}

SceneObject& UIRenderZone::GetObjectToRender(const Ref<Template>& wanted, bool unscaledAnimator, bool unscaledParticles, bool isSilhouette) {
    auto known = std::ranges::find(poolRender, wanted, &decltype(poolRender)::value_type::first);
    // A template that isn't in the pool yet is instantiated under root and added; emplace returns
    // its place, so both cases go on alike.
    if (known == poolRender.end()) known = poolRender.emplace(poolRender.end(), wanted, &wanted->Instantiate(root.Get()));
    SceneObject& object = *known->second;
    if (auto* animator = object.Get<Animator>(); animator && unscaledAnimator) animator->SetUnscaled(true);
    object.SetLayer(layer, true);
    // The silhouette is written both ways each time, because a pooled object may still be black
    // from an earlier request.
    for (auto* figure : object.GetAllInChildren<FigureModel>(true)) figure->SetPaint(Paint::Obscured, isSilhouette ? 1.f : 0.f);
    for (auto* effect : object.GetAllInChildren<ParticleEffect>(true)) {
        effect->SetColor(isSilhouette ? Color(0, 0, 0, 1) : Color(1, 1, 1, 1));
        if (unscaledParticles) effect->SetUnscaled(true);
    }
    return object;
}

void UIRenderZone::Deactivate() {
    // Counted like a request, so that a template still loading doesn't appear after the zone was
    // closed.
    ++requests;
    active = false;
    if (cam) cam->SetEnabled(false);
    if (target) target->SetActive(false);
}

/// Turns what is shown, also in a pause: most of these screens hold the battle.
void UIRenderZone::OnFrame() {
    if (!active || !rotate || !target) return;
    turned += rotationSpeed.GetValue() * Time::UnscaledDelta();
    // The sine takes radians, and dividing by swing makes the turn begin at rotationSpeed. With a
    // swing of 30, turned = 47.1 gives sin(1.57) = 1, so the object stands at 210 degrees, and at
    // 94.2 it is back at 180.
    target->SetDegrees({0, 180 + (swing > 0 ? swing * std::sin(turned / swing) : turned), 0});
}
