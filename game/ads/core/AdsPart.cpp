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
    auto* ads = Statics<Content>().Find<Template>("Ads");
    if (made.root || made.isMaking || !ads) return bool(made.root);
    made.isMaking = true;
    SceneObject& root = ads->Instantiate();
    TheWorld().Keep(root);
    made = {&root};
    return true;
}
