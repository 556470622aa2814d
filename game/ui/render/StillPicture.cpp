/*
 * Finds or makes the LivePicture named after the stage and gives it to the Picture.
 */
#include "game/ui/render/StillPicture.h"
#include "engine/data/Content.h"
#include "engine/ui/Picture.h"
#include "engine/view/camera/LivePicture.h"

REGISTER(StillPicture);

void StillPicture::OnEnable() { Show(*Get<Picture>(), stage.Get()); }

void StillPicture::Show(Picture& where, const Ref<Template>& stage) {
    constexpr float largest = 724;  // units: on a PictureCard
    // The lambda holds its own copy of the Ref, because it is kept in the LivePicture after this
    // call has returned.
    Show(where, stage->name, largest, [stage]() -> SceneObject& { return stage->BuildAsleep(); });
}

void StillPicture::Show(Picture& where, const std::string& name, float units, std::function<SceneObject&()> stage) {
    auto& content = Statics<Content>();
    LivePicture* picture = content.Find<LivePicture>(name + "Picture");
    // The first call for a name decides: a later one gets the picture as it is, and its units and
    // stage go unused.
    if (!picture) {
        picture = &content.Make<LivePicture>(name + "Picture");
        picture->size = Vector2(units);
        picture->stage = std::move(stage);
    }
    where.SetLive(picture);
}
