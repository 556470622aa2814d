#include "game/audio_fx/rig/ShaderAnimator.h"
#include "engine/data/Registry.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/Contains.h"

REGISTER(ShaderAnimator);

void ShaderParamFloat::Update(float step) {
    currentValue += step;
    if (std::abs(currentValue) > std::abs(finalValue)) currentValue = finalValue;
}

void ShaderAnimator::OnFirstFrame() {
    if (meshes.empty()) for (auto* mesh : GetObject().GetAllInChildren<FigureModel>()) meshes.push_back(mesh);
}

void ShaderAnimator::StartTransition(const std::string& param) {
    const auto place = std::ranges::find(shaderParams, param, &ShaderParamFloat::param);
    if (place == shaderParams.end()) return;
    const std::size_t index = std::size_t(place - shaderParams.begin());
    AddOnce(running, index);
    SetEnabled(true);
}

void ShaderAnimator::OnFrame() {
    if (running.empty()) return SetEnabled(false);
    std::erase_if(running, [&](std::size_t index) {
        ShaderParamFloat& param = shaderParams[index];
        param.Update(Time::Delta());
        for (auto& mesh : meshes) if (mesh) mesh->SetFloat(param.param, param.currentValue);
        return param.IsCompleted();
    });
}
