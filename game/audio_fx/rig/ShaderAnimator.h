// Animates a parameter of some figures' materials, once, when StartTransition is called:
// {"param": "_Dither", "currentValue": 0, "finalValue": 1}.
#pragma once
#include "engine/object/Component.h"

class FigureModel;

/// Rises to finalValue by one unit a second. If finalValue is smaller than currentValue, it is reached at once.
struct ShaderParamFloat {
    std::string param;
    float finalValue = 1, currentValue = 0;

    void Update(float step);
    bool IsCompleted() const { return currentValue == finalValue; }
    FIELDS(ShaderParamFloat, NoBase, param, finalValue, currentValue)
};

class ShaderAnimator : public Component {
public:
    std::vector<ShaderParamFloat> shaderParams;
    std::vector<Ref<FigureModel>> meshes;  // if none is set: all below this object

    void StartTransition(const std::string& param);
    void AddRenderer(const Ref<FigureModel>& mesh) { meshes.push_back(mesh); }

    FIELDS(ShaderAnimator, Component, shaderParams, meshes)
    OPERATIONS(ShaderAnimator, StartTransition, AddRenderer)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    std::vector<std::size_t> running;  // indices into shaderParams
};
