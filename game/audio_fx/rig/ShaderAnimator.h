// Moves a value of some figures' materials once, when it is asked to: {"param": "_Dither", "currentValue": 0, "finalValue": 1}.
#pragma once
#include "engine/object/Component.h"

class FigureModel;

/// Goes to its final value by one unit a second. Where that is the smaller one, it is there at once.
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
    std::vector<Ref<FigureModel>> meshes;  // all below it, if none is set

    void StartTransition(const std::string& param);
    void AddRenderer(const Ref<FigureModel>& mesh) { meshes.push_back(mesh); }

    FIELDS(ShaderAnimator, Component, shaderParams, meshes)
    OPERATIONS(ShaderAnimator, StartTransition, AddRenderer)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    std::vector<std::size_t> running;  // of the parameters
};
