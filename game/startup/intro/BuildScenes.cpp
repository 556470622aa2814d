/*
 * Finds scene keys by their position in the BuildScenes asset, which is looked up by name on each
 * call. Without that asset the list is empty, and Get() throws for any index.
 */
#include "game/startup/intro/BuildScenes.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "game/startup/intro/VideoIntroController.h"

REGISTER(BuildScenes);

static std::vector<StreamedRef<SceneTemplate>> ListBuildScenes() {
    auto* known = Statics<Content>().Find<BuildScenes>("BuildScenes");
    return known ? known->scenes : std::vector<StreamedRef<SceneTemplate>>();
}

std::string BuildScenes::GetFirst() {
    auto* known = Statics<Content>().Find<BuildScenes>("BuildScenes");
    // Index 1 is chosen only if the intro is really scene 0 and was watched; otherwise the start
    // is scene 0.
    return Get(known && known->intro.GetKey() == Get(0) && VideoIntroController::Watched() ? 1 : 0);
}

std::string BuildScenes::GetNext() { return Get(GetActiveIndex() + 1); }

std::string BuildScenes::Get(int index) {
    auto all = ListBuildScenes();
    if (index < 0 || index >= int(all.size())) throw std::out_of_range(fmt::format("BuildScenes has no scene {}", index));
    return all[index].GetKey();
}

int BuildScenes::GetActiveIndex() {
    auto all = ListBuildScenes();
    // Compares the active scene's name with the keys, so both must be spelled alike.
    auto found = std::ranges::find(all, TheWorld().GetActiveScene().name, &StreamedRef<SceneTemplate>::GetKey);
    return found == all.end() ? -1 : int(found - all.begin());
}
