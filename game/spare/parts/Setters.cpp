/*
 * Applies materials, figures and fill amounts to what is shown on the screen or in the world.
 * RandomMaterial acts when it is enabled, the others when they are called. A renderer or image
 * that is still missing makes a call do nothing.
 */
#include "game/spare/parts/Setters.h"
#include "engine/data/Registry.h"
#include "engine/figure/FigureModel.h"
#include "engine/system/Random.h"
#include "engine/time/Tween.h"
#include "engine/ui/Picture.h"

REGISTER(RandomMaterial);
REGISTER(MaterialsSetter);
REGISTER(ImageFillSetter);

void RandomMaterial::OnEnable() {
    if (!renderer) renderer = Get<FigureModel>();
    if (renderer && !materials.empty()) renderer->SetMaterial(Random::Pick(materials));
}
void MaterialsSetter::SetMaterial1(const Ref<Material>& material) { if (renderer) renderer->SetMaterial(material); }

void SetMeshData(FigureModel& renderer, const KV_MeshData& data) {
    renderer.SetFigure(data.mesh.text);
    // Of several materials the last one is used; an empty list leaves the present material in
    // place.
    if (!data.materials.empty()) renderer.SetMaterial(data.materials.back());
}

void ImageFillSetter::OnCreate() { if (!image) image = Get<Picture>(); }
void ImageFillSetter::SetFill(float value) {
    if (!image) return;
    // Two tweens at once would both write the fill, so the earlier one ends first. The new one
    // starts from the fill reached so far.
    Tween::KillAll(this);
    Tween::Count(this, image->GetFill(), value / scaleFactor, fillDuration, Clock::Scaled, [this](float fill) { if (image) image->SetFill(fill); });
}
void ImageFillSetter::SetFillNoTween(float value) { if (image) image->SetFill(value / scaleFactor); }
