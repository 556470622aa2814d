#include "game/startup/intro/BuildScenes.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "game/startup/intro/VideoIntroController.h"

REGISTER(BuildScenes);

static std::vector<StreamedRef<SceneTemplate>> ListBuildScenes() {
    auto* known = Statics<Content>().Find<BuildScenes>("BuildScenes");
    return known ? known->scenes : std::vector<StreamedRef<SceneTemplate>>();
}

std::string BuildScenes::GetFirst() { return Get(0); }

std::string BuildScenes::GetNext() {
    int next = GetActiveIndex() + 1;
    auto* known = Statics<Content>().Find<BuildScenes>("BuildScenes");
    return Get(known && known->intro.GetKey() == Get(next) && VideoIntroController::Watched() ? next + 1 : next);
}

std::string BuildScenes::Get(int index) {
    auto all = ListBuildScenes();
    if (index < 0 || index >= int(all.size())) throw std::out_of_range(fmt::format("BuildScenes has no scene {}", index));
    return all[index].GetKey();
}

int BuildScenes::GetActiveIndex() {
    auto all = ListBuildScenes();
    auto found = std::ranges::find(all, TheWorld().GetActiveScene().name, &StreamedRef<SceneTemplate>::GetKey);
    return found == all.end() ? -1 : int(found - all.begin());
}
