/*
 * Pairs free allies with paths when the scene opens, and puts a single ally on a path for anyone
 * who asks, such as BuildingWorker. Both ways end in StartPatrol, which waits for the ally's
 * figure.
 */
#include "game/camp/scene/CampActions.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/WorkersManager.h"
#include "game/camp/scene/CharacterCampController.h"
#include "game/camp/scene/GroupPatrolling.h"
#include "game/core/library/Utility.h"
#include "game/hero/weapons/WeaponData.h"

REGISTER(CampActions);

void CampActions::OnFirstFrame() {
    auto free = WorkersManager::Instance()->GetFreeWorkers();
    // With 3 free allies and 5 paths, 3 of each are drawn, so the loop can pair them by index.
    int count = int(std::min(free.size(), groupPatrollings.size()));
    auto people = Utility::RandomElements(std::move(free), count);
    auto ways = Utility::RandomElements(groupPatrollings, count);
    for (std::size_t i = 0; i < people.size(); ++i) StartPatrol(*people[i], ways[i], GetObject());
}

void CampActions::StartPatrol(const Worker& worker, const Ref<GroupPatrolling>& way, SceneObject& home) {
    const Ref<AllyData>& ally = TheAllies().roster->Allies()[worker.IndexAlly];
    ally->InstantiateRender([home = Ref<SceneObject>(&home), who = templateCampCharacter, ally, way](const Ref<Template>& figure) {
        // The home may have been destroyed while the figure was loading, as when a worker is sent
        // home.
        if (!home || !figure) return;
        auto& character = *who->Instantiate(home.Get()).Get<CharacterCampController>();
        character.AddCharacter(figure->Instantiate(), ally->Weapon->Weapon);
        character.DoPatrolling(*way);
    });
}
