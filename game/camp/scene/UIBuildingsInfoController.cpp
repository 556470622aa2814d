/*
 * Keeps the list that pairs each building's object with its bar. AddBuildingInfo creates and fills
 * a bar, RemoveBar takes it out, and FindTarget leads from a touched sign back to the building.
 */
#include "game/camp/scene/UIBuildingsInfoController.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/scene/PanZoom.h"
#include "game/camp/scene/UIBuildingInfo.h"

REGISTER(UIBuildingsInfoController);

UIBuildingsInfoController* UIBuildingsInfoController::Instance() { return TheWorld().Find<UIBuildingsInfoController>(); }

UIBuildingInfo* UIBuildingsInfoController::AddBuildingInfo(const Ref<BuildingData>& data, SceneObject& target, Vector3 offset) {
    // A building has one bar at most: a second request gets null, not the existing bar.
    if (std::ranges::count(buildingsInfo, &target, [](auto& bar) { return bar.target.Get(); })) return nullptr;
    auto* info = templateInfo->Instantiate(canvas.Get()).Get<UIBuildingInfo>();
    info->GetObject().name = data->name;  // so that the paths of the bars' buttons differ
    // Comes before Setup, which already places the bar by the camera's zoom.
    info->SetPanZoom(panZoom);
    info->Setup(data, &target, offset, scale);
    buildingsInfo.push_back({&target, info});
    return info;
}

void UIBuildingsInfoController::RemoveBar(const SceneObject& target) {
    auto bar = std::ranges::find(buildingsInfo, &target, [](auto& one) { return one.target.Get(); });
    if (bar == buildingsInfo.end()) return;
    // The bar is only hidden, not destroyed here; once off the list, FindTarget no longer sees it.
    bar->info->Hide();
    buildingsInfo.erase(bar);
}

SceneObject* UIBuildingsInfoController::FindTarget(Vector2 pixel) const {
    // Where signs overlap, the bar that was added first wins.
    auto bar = std::ranges::find_if(buildingsInfo, [&](auto& one) { return one.info && one.info->HasSignAt(pixel); });
    return bar == buildingsInfo.end() ? nullptr : bar->target.Get();
}
