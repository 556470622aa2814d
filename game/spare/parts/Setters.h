// What designers wire to change how a thing or a picture looks.
#pragma once
#include "engine/figure/FigureName.h"
#include "engine/object/Component.h"

class FigureModel;
class Material;
class Picture;

/// One of these, each time that it is enabled.
class RandomMaterial : public Component {
public:
    Ref<FigureModel> renderer;  // its own, if nothing is set
    std::vector<Ref<Material>> materials;
    FIELDS(RandomMaterial, Component, renderer, materials)
protected:
    void OnEnable() override;
};

/// A figure has one material: the latest that was set.
class MaterialsSetter : public Component {
public:
    Ref<FigureModel> renderer;
    void SetMaterial1(const Ref<Material>&);
    void SetMaterial2(const Ref<Material>& material) { SetMaterial1(material); }
    FIELDS(MaterialsSetter, Component, renderer)
    OPERATIONS(MaterialsSetter, SetMaterial1, SetMaterial2)
};

/// A figure and how it is painted, as one value.
struct KV_MeshData {
    FigureName mesh;
    std::vector<Ref<Material>> materials;
    FIELDS(KV_MeshData, NoBase, mesh, materials)
};
void SetMeshData(FigureModel&, const KV_MeshData&);

/// Fills a picture as far as a value goes: 30 of 60 with a scaleFactor of 60.
class ImageFillSetter : public Component {
public:
    Ref<Picture> image;  // its own, if nothing is set
    float scaleFactor = 1, fillDuration = 0.25f;
    void SetFill(float value);
    void SetFillNoTween(float value);
    FIELDS(ImageFillSetter, Component, image, scaleFactor, fillDuration)
    OPERATIONS(ImageFillSetter, SetFill, SetFillNoTween)
protected:
    void OnCreate() override;
};
