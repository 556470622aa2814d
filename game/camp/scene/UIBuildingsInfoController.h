// Makes the bars that float over the camp's buildings, one for each, and keeps them apart where they would lie on each other.
#pragma once
#include "engine/data/Template.h"
#include "engine/object/Component.h"

class BuildingData;
class PanZoom;
class UIBuildingInfo;

class UIBuildingsInfoController : public Component {
public:
    Needed<SceneObject> canvas;  // holds them
    Needed<PanZoom> panZoom;
    Needed<Template> templateInfo;
    float scale = 0.7f;

    static UIBuildingsInfoController* Instance();  // none outside the camp
    /// None if it has one already.
    UIBuildingInfo* AddBuildingInfo(const Ref<BuildingData>&, SceneObject& target, Vector3 offset);
    void RemoveBar(const SceneObject& target);
    SceneObject* FindTarget(Vector2 pixel) const;  // whose name or timer lies there

    FIELDS(UIBuildingsInfoController, Component, canvas, panZoom, templateInfo, scale)

private:
    struct Bar {
        Ref<SceneObject> target;
        Ref<UIBuildingInfo> info;
    };
    std::vector<Bar> buildingsInfo;
};
