#include "game/allies/AllyFaces.h"
#include "engine/data/Content.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/SceneObject.h"
#include "game/allies/data/AllyData.h"
#include "game/ui/render/StillPicture.h"

static constexpr float largestFace = 330;  // units: on the card of a new ally

static SceneObject& BuildStudio(const Template& figure) {
    SceneObject& studio = Statics<Content>().Find<Template>("FaceStudio")->BuildAsleep();
    figure.BuildAsleep(studio.FindDescendant("Place"));
    return studio;
}

void AllyFaces::Show(Picture& where, const Ref<AllyData>& who, int tier) {
    StillPicture::Show(where, fmt::format("{}Face{}", who->name, LookOfTier(tier)), largestFace, [who, look = LookOfTier(tier)]() -> SceneObject& {
        SceneObject& studio = BuildStudio(who->GetRender());
        studio.GetInChildren<FigureModel>(true)->SetLook(look);
        return studio;
    });
}

void AllyFaces::Show(Picture& where, const std::string& name, const Ref<Template>& figure) {
    StillPicture::Show(where, name + "Face", largestFace, [figure]() -> SceneObject& { return BuildStudio(*figure); });
}
