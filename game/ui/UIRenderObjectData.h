// What a screen asks the preview stage to show: an ally, a hero, a weapon, and from where.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Math.h"

class LoadAssetTemplate;
class Template;

struct UIRenderObjectData {
    bool IsAssetReference = false;  // the object comes from TemplateLoad, not from Template
    Ref<::Template> Template;
    Ref<LoadAssetTemplate> TemplateLoad;

    bool AdvancedConfigs = false;  // true: CameraPosition and CameraRatation count; false: CameraHeight and CameraDistance
    float CameraHeight = 0, CameraDistance = 0;
    Vector3 CameraPosition{0}, CameraRatation{0};  // degrees

    bool DisableRotate = false;  // else it turns while it is shown
    bool TryToUnscaledAnimator = false, TryToUnscaledParticle = false;  // its animations and effects go on in a pause
    bool AmbientColorBlack = false;  // shows a black silhouette: the player doesn't own it yet

    FIELDS(UIRenderObjectData, NoBase, IsAssetReference, Template, TemplateLoad, AdvancedConfigs, CameraHeight, CameraDistance,
           CameraPosition, CameraRatation, DisableRotate, TryToUnscaledAnimator, TryToUnscaledParticle, AmbientColorBlack)
};
