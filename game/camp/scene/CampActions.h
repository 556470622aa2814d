// Brings life into the camp: when it opens, everybody who is free gets a way or a place of his own, as far as there are any, drawn
// by lot. Whoever works is brought to his building by a BuildingWorker.
#pragma once
#include "engine/data/Template.h"
#include "engine/object/Component.h"

class GroupPatrolling;
class Worker;

class CampActions : public Component {
public:
    std::vector<Ref<GroupPatrolling>> groupPatrollings;
    Needed<Template> templateCampCharacter;

    /// He lives below "home" and goes with it. His figure may come on a later frame.
    void StartPatrol(const Worker&, const Ref<GroupPatrolling>&, SceneObject& home);

    FIELDS(CampActions, Component, groupPatrollings, templateCampCharacter)

protected:
    void OnFirstFrame() override;
};
