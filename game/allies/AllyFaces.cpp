#include "game/allies/AllyFaces.h"
#include "engine/ui/Picture.h"
#include "engine/view/View.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/LivePicture.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/screens/RenderAlly.h"

REGISTER(AllyFaces);

void AllyFaces::Show(Picture& where, const Ref<AllyData>& who, int tier) {
    int look = LookOfTier(tier);
    if (HasInstance()) where.SetLive(&Find(fmt::format("{}Face{}", who->name, look), {.who = who, .look = look}));
}

void AllyFaces::Show(Picture& where, const std::string& name, const Ref<Template>& figure) {
    if (HasInstance()) where.SetLive(&Find(name + "Face", {.figure = figure}));
}

LivePicture& AllyFaces::Find(const std::string& name, Sitting wanted) {
    auto& content = Statics<Content>();
    LivePicture* picture = content.Find<LivePicture>(name);
    if (!picture) {
        picture = &content.Make<LivePicture>(name);
        picture->size = {320, 320};
        wanted.picture = picture;
        picture->order = [wanted] {
            if (HasInstance()) Instance()->Order(wanted);
        };
    }
    if (!picture->GetTexture()) picture->order();
    return *picture;
}

void AllyFaces::Order(const Sitting& wanted) {
    if (std::ranges::find(sittings, wanted.picture, &Sitting::picture) == sittings.end()) sittings.push_back(wanted);
}

/// Begins at most five portraits in each frame, to avoid a hitch; and none while there is no View to render them.
void AllyFaces::OnFrame() {
    if (!View::Get()) return;
    int begun = 0;
    for (Sitting& sitting : sittings) {
        if (sitting.frames == 0 && ++begun > 5) break;
        if (sitting.frames++ == 0) SitDown(sitting);
    }
    std::erase_if(sittings, [](Sitting& sitting) {
        bool isDone = sitting.picture->GetTexture() && sitting.frames > 4;
        if (isDone && sitting.studio) TheWorld().Destroy(*sitting.studio);
        return isDone;
    });
}

void AllyFaces::SitDown(Sitting& sitting) {
    if (sitting.figure) return Arrange(sitting.picture, sitting.figure);
    sitting.who->InstantiateRender([self = Ref(this), picture = sitting.picture](const Ref<Template>& figure) {
        if (self && figure) self->Arrange(picture, figure);
    });
}

void AllyFaces::Arrange(const Ref<LivePicture>& picture, const Ref<Template>& figure) {
    auto sitting = std::ranges::find(sittings, picture, &Sitting::picture);
    if (sitting == sittings.end()) return;
    SceneObject& made = studio->BuildAsleep(&GetObject());
    made.GetInChildren<Camera>(true)->picture = picture;
    TheWorld().Wake(made);
    SceneObject& ally = figure->Instantiate(made.FindDescendant("Place"));
    if (auto* onStage = ally.GetInChildren<RenderAlly>()) onStage->ShowTier(sitting->who ? std::array{1, 2, 4, 7}[sitting->look] : 1);
    sitting->studio = &made;
}
