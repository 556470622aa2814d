/*
 * Keeps one picture across scenes through a shared reference, and hurries frames unless a service
 * prompt is shown.
 */
#include "game/startup/intro/TitlePicture.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/services/Prompts.h"
#include "engine/system/Application.h"
#include "engine/ui/Element.h"

REGISTER(TitlePicture);

namespace {
struct PictureShown {
    Ref<SceneObject> object;
};
}  // namespace

void TitlePicture::OnCreate() {
    auto& shown = Statics<PictureShown>().object;
    Scene& here = *GetObject().GetScene();
    if (shown) Destroy(GetObject());
    else shown = &GetObject();
    // Acts on the picture that stays, which may come from an earlier scene; moved here, it ends
    // with this scene.
    if (isLast) TheWorld().MoveToScene(*shown, here);
    else TheWorld().Keep(*shown);
}

void TitlePicture::OnFrame() {
    if (!ServicePrompts::GetShown()) Application::Get().Hurry();
}
