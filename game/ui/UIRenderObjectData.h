// What a screen asks the preview stage to show: an ally, a hero, a weapon, and from where.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Math.h"

class LoadAssetTemplate;
class Template;

struct UIRenderObjectData {
    bool IsAssetReference = false;  // it comes from TemplateLoad, not from Template
    Ref<::Template> Template;
    Ref<LoadAssetTemplate> TemplateLoad;

    bool AdvancedConfigs = false;  // the camera stands at CameraPosition, and not at that height and distance
    float CameraHeight = 0, CameraDistance = 0;
    Vector3 CameraPosition{0}, CameraRatation{0};  // degrees

    bool DisableRotate = false;  // else it turns while it is shown
    bool TryToUnscaledAnimator = false, TryToUnscaledParticle = false;  // it moves in a pause
    bool AmbientColorBlack = false;  // only its outline: not yet owned

    FIELDS(UIRenderObjectData, NoBase, IsAssetReference, Template, TemplateLoad, AdvancedConfigs, CameraHeight, CameraDistance,
           CameraPosition, CameraRatation, DisableRotate, TryToUnscaledAnimator, TryToUnscaledParticle, AmbientColorBlack)
};
