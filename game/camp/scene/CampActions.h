// Fills the camp with allies: when its scene opens, free allies appear on paths and places (GroupPatrolling), drawn by lot, as many as
// there is room for. Allies who work are shown by a BuildingWorker.
#pragma once
#include "engine/data/Template.h"
#include "engine/object/Component.h"

class GroupPatrolling;
class Worker;

class CampActions : public Component {
public:
    std::vector<Ref<GroupPatrolling>> groupPatrollings;
    Needed<Template> templateCampCharacter;

    /// Creates the ally's figure as a child of `home`. Loading it may take some frames.
    void StartPatrol(const Worker&, const Ref<GroupPatrolling>&, SceneObject& home);

    FIELDS(CampActions, Component, groupPatrollings, templateCampCharacter)

protected:
    void OnFirstFrame() override;
};
