// Change materials and pictures when wired events call them.
#pragma once
#include "engine/figure/FigureName.h"
#include "engine/object/Component.h"

class FigureModel;
class Material;
class Picture;

/// Chooses one of its materials at random whenever it is enabled.
class RandomMaterial : public Component {
public:
    Ref<FigureModel> renderer;  // by default the one on this object
    std::vector<Ref<Material>> materials;
    FIELDS(RandomMaterial, Component, renderer, materials)
protected:
    void OnEnable() override;
};

/// Sets the material of a figure. Both operations do the same, since a figure has only one material.
class MaterialsSetter : public Component {
public:
    Ref<FigureModel> renderer;
    void SetMaterial1(const Ref<Material>&);
    void SetMaterial2(const Ref<Material>& material) { SetMaterial1(material); }
    FIELDS(MaterialsSetter, Component, renderer)
    OPERATIONS(MaterialsSetter, SetMaterial1, SetMaterial2)
};

/// A figure and its materials, as one value.
struct KV_MeshData {
    FigureName mesh;
    std::vector<Ref<Material>> materials;
    FIELDS(KV_MeshData, NoBase, mesh, materials)
};
void SetMeshData(FigureModel&, const KV_MeshData&);

/// Fills a picture by a value divided by scaleFactor: a value of 30 fills half of it with a scaleFactor of 60.
class ImageFillSetter : public Component {
public:
    Ref<Picture> image;  // by default the one on this object
    float scaleFactor = 1, fillDuration = 0.25f;
    void SetFill(float value);
    void SetFillNoTween(float value);
    FIELDS(ImageFillSetter, Component, image, scaleFactor, fillDuration)
    OPERATIONS(ImageFillSetter, SetFill, SetFillNoTween)
protected:
    void OnCreate() override;
};
