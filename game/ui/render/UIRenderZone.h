// A small stage on which something turns for a screen to show: an enemy, an ally, a weapon. Its camera draws a LivePicture, which the
// screen shows. Requests come as events; each template is made once and kept.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "game/core/Layers.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/hero/types.h"
#include "game/ui/UIRenderObjectData.h"

class Camera;

using UIRenderObjectEvent = SharedEvent<UIRenderObjectData>;

/// Asks a UIRenderZone to show a weapon: the UIRenderObject on its stage that has it.
struct UIRenderWeaponData {
    WeaponSet weaponSet = WeaponSet::Knife;
    bool disableRotate = false;
    FIELDS(UIRenderWeaponData, NoBase, weaponSet, disableRotate)
};
using UIRenderWeaponEvent = SharedEvent<UIRenderWeaponData>;

/// Marks an object on a UIRenderZone's stage as that weapon, and says from where it looks best.
class UIRenderObject : public Component {
public:
    WeaponSet weaponSet = WeaponSet::Knife;
    float cameraHeight = 0, cameraDistance = -3;
    FIELDS(UIRenderObject, Component, weaponSet, cameraHeight, cameraDistance)
};

class UIRenderZone : public Component {
public:
    static constexpr int layer = int(Layer::Stage);  // the only layer that its camera draws

    Needed<Camera> cam;
    Needed<SceneObject> root;  // holds what is shown
    KV_SharedFloatReference rotationSpeed = 40.f;  // degrees a second
    float swing = 0;  // degrees by which it turns to either side, so that a face stays in view; 0: it turns fully round
    Ref<UIRenderWeaponEvent> openWeaponEventListener;
    Ref<UIRenderObjectEvent> openObjectEventListener;
    Ref<SharedVoidEvent> closeEventListener;

    void Activate(const UIRenderWeaponData&);
    void Activate(const UIRenderObjectData&);
    void Deactivate();
    void SetTarget(SceneObject*);
    void SetCamera(float height, float distance);
    void SetCamera(Vector3 position, Vector3 degrees);
    SceneObject& GetObjectToRender(const Ref<Template>&, bool unscaledAnimator, bool unscaledParticles, bool isSilhouette);

    FIELDS(UIRenderZone, Component, cam, root, rotationSpeed, swing, openWeaponEventListener, openObjectEventListener, closeEventListener)
    OPERATIONS(UIRenderZone, Deactivate)

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    Task<> SetTargetAssetReference(UIRenderObjectData);
    void Begin();
    void Show(const Ref<Template>&, const UIRenderObjectData&);

    std::vector<std::pair<Ref<Template>, Ref<SceneObject>>> poolRender;
    Ref<SceneObject> target;
    int requests = 0;  // counts them: a template that has loaded only after a later request isn't shown
    bool active = false, rotate = false;
    float turned = 0;  // degrees since it was shown
};
