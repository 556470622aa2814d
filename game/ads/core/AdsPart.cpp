#include "game/ads/core/AdsPart.h"
#include "engine/data/Template.h"
#include "engine/system/Application.h"

REGISTER(AdsStart);

struct MadeAds {
    Ref<SceneObject> root;
    bool isMaking = false;
};

bool AdsTemplate::IsThere() {
    if (Application::Get().HasEnded()) return false;
    MadeAds& made = Statics<MadeAds>();
    if (made.root || made.isMaking) return bool(made.root);
    auto* ads = Statics<Content>().Find<Template>("Ads");
    if (!ads) return false;
    made.isMaking = true;
    SceneObject& root = ads->Instantiate();
    TheWorld().Keep(root);
    made = {&root};
    return true;
}
