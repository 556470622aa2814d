// Creates the bars that float over the camp's buildings (UIBuildingInfo), one for each, and finds the building whose bar was touched.
#pragma once
#include "engine/data/Template.h"
#include "engine/object/Component.h"

class BuildingData;
class PanZoom;
class UIBuildingInfo;

class UIBuildingsInfoController : public Component {
public:
    Needed<SceneObject> canvas;  // parent of the bars
    Needed<PanZoom> panZoom;
    Needed<Template> templateInfo;
    float scale = 0.7f;

    static UIBuildingsInfoController* Instance();  // none outside the camp
    /// Returns nullptr if the target has a bar already.
    UIBuildingInfo* AddBuildingInfo(const Ref<BuildingData>&, SceneObject& target, Vector3 offset);
    void RemoveBar(const SceneObject& target);
    SceneObject* FindTarget(Vector2 pixel) const;  // the building whose name or timer is at this pixel

    FIELDS(UIBuildingsInfoController, Component, canvas, panZoom, templateInfo, scale)

private:
    struct Bar {
        Ref<SceneObject> target;
        Ref<UIBuildingInfo> info;
    };
    std::vector<Bar> buildingsInfo;
};
