/*
 * Makes one live picture per template name and shares it among the cards that show it. A stage is
 * built only if the picture has neither a texture nor a stage at work on it.
 */
#include "game/store/window/StoreStage.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/ui/Picture.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/LivePicture.h"

REGISTER(StoreStage);

static constexpr Vector2Int pictureSize{724, 724};
static constexpr float farBelow = -500, metresApart = 40;

void StoreStage::Show(Picture& where, const Ref<Template>& stage) {
    auto& content = Statics<Content>();
    std::string name = stage->name + "Picture";
    LivePicture* picture = content.Find<LivePicture>(name);
    if (!picture) (picture = &content.Make<LivePicture>(name))->size = pictureSize;
    where.SetLive(picture);
    auto stages = TheWorld().FindAll<StoreStage>();
    if (picture->GetTexture() || std::ranges::any_of(stages, [&](auto* other) { return other->picture == Ref(picture); })) return;
    // Built asleep so that the camera has its picture before it wakes.
    SceneObject& made = stage->BuildAsleep();
    made.GetInChildren<Camera>(true)->picture = picture;
    TheWorld().Wake(made);
    made.SetLocalPosition({-metresApart * float(stages.size() + 1), farBelow, 0});
    made.Add<StoreStage>().picture = picture;
}

void StoreStage::OnFrame() {
    // Counts only frames with a texture, and removes the stage on the fifth.
    if (picture->GetTexture() && ++frames > 4) TheWorld().Destroy(GetObject());
}
